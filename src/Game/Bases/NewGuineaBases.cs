namespace Zorvik;

public class PortMoresby : LandAirBase;
public class Lae : LandAirBase;
public class Buna : LandAirBase;
public class Dobodura : LandAirBase;
public class MilneBay : LandAirBase;
public class Goodenough : LandAirBase;
public class Kiriwina : LandAirBase;
public class Woodlark : LandAirBase;
public class Gasmata : LandAirBase;
public class Kavieng : LandAirBase;
public class Cairns : LandAirBase;
public class Townsville : LandAirBase;
public class Samarai : SeaPlaneBase;
public class Deboyne : SeaPlaneBase;
public class Bowen : SeaPlaneBase;
