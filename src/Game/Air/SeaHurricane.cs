namespace Zorvik;

public class SeaHurricane : Fighter;
