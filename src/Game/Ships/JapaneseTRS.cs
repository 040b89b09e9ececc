namespace Zorvik;

public class JapaneseTRS : TRS
{
    public JapaneseTRS() { }

    public JapaneseTRS(string name) : base(name) { }

    public JapaneseTRS(string avail, string shipName) : base(avail, shipName) { }
}
