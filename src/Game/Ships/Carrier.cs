namespace Zorvik;

public class Carrier : Ship
{
    public int airOpPts;

    public Carrier() { }

    public Carrier(string name) : base(name) { }

    public Carrier(string avail, string shipName) : base(avail, shipName) { }

    public bool IsInoperativeForTheRemainderOfTheScenario(bool observed) => throw new NotImplementedException();
    public void InitCarrierComplement() => throw new NotImplementedException();
}
