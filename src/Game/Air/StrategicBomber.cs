namespace Zorvik;

public class StrategicBomber : Bomber;
