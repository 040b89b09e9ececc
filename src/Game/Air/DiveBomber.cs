namespace Zorvik;

public class DiveBomber : Bomber;
