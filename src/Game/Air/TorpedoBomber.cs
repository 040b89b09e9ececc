namespace Zorvik;

public class TorpedoBomber : Bomber;
