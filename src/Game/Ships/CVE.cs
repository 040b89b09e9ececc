namespace Zorvik;

public class CVE : Carrier
{
    public CVE() { }

    public CVE(string name) : base(name) { }

    public CVE(string avail, string shipName) : base(avail, shipName) { }
}
