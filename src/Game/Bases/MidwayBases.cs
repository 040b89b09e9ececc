namespace Zorvik;

public class Midway : LandAirBase;
public class SandIsland : SeaPlaneBase;
public class Kure : SeaPlaneBase;
