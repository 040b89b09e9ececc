namespace Zorvik;

public class Bomber : AirUnit;
