namespace Zorvik;

public class Fighter : AirUnit;
