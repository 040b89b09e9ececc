namespace Zorvik;

public class DummyAirUnit : AirUnit;
