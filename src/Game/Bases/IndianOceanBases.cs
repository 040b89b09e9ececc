namespace Zorvik;

public class Colombo : LandAirBase;
public class Trincomalee : LandAirBase;
public class Gan : LandAirBase;
public class Koggala : SeaPlaneBase;
public class Addu : SeaPlaneBase;
public class PortBlair : LandAirBase;
public class PortBlairSeaPlaneBase : SeaPlaneBase;
public class Padang : LandAirBase;
public class Sabang : LandAirBase;
public class Singapore : LandAirBase;
public class Seletar : SeaPlaneBase;
