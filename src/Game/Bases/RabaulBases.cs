namespace Zorvik;

public class Rabaul : LandAirBase;
public class RabaulSeaPlaneBase : SeaPlaneBase;
