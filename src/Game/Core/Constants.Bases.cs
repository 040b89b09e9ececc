namespace Zorvik;

// Air bases and the places that sides fight for.
public static partial class Constants
{
    // Land air base names
    public const string AirBase_Midway = "Midway";
    public const string AirBase_Port_Moresby = "Port Moresby";
    public const string AirBase_Guadalcanal = "Guadalcanal";
    public const string AirBase_Dobodura = "Dobodura";
    public const string AirBase_Vila = "Vila";
    public const string AirBase_NewGoergia = "New Georgia";
    public const string AirBase_Rabaul = "Rabaul";
    public const string AirBase_Gasmata = "Gasmata";
    public const string AirBase_Russell = "Russell";
    public const string AirBase_Woodlark = "Woodlark";
    public const string AirBase_VellaLavella = "Vella Lavella";
    public const string AirBase_Kiriwina = "Kiriwina";
    public const string AirBase_Goodenough = "Goodenough";
    public const string AirBase_MilneBay = "Milne Bay";
    public const string AirBase_Kavieng = "Kavieng";
    public const string AirBase_Lae = "Lae";
    public const string AirBase_Kahili = "Kahili";
    public const string AirBase_Buka = "Buka";
    public const string AirBase_Ballale = "Ballale";
    public const string AirBase_Segi = "Segi";
    public const string AirBase_Buna = "Buna";
    public const string AirBase_Efate = "Efate";
    public const string AirBase_EspirituSanto = "Espiritu Santo";
    public const string AirBase_Fiji = "Fiji";
    public const string AirBase_PlaineDesGaiacs = "Plaine des Gaiacs";
    public const string AirBase_Cairns = "Cairns";
    public const string AirBase_Townsville = "Townsville";
    public const string AirBase_Wake = "Wake";
    public const string AirBase_Maloelap = "Maloelap";
    public const string AirBase_Kwajalein = "Kwajalein";
    public const string AirBase_Eniwetok = "Eniwetok";
    public const string AirBase_Truk = "Truk";
    public const string AirBase_Ponape = "Ponape";
    public const string AirBase_Kusaie = "Kusaie";
    public const string AirBase_Tarawa = "Tarawa";
    public const string AirBase_Butaritari = "Butaritari";
    public const string AirBase_Apamana = "Apamana";
    public const string AirBase_Funafuti = "Funafuti";
    public const string AirBase_Nauru = "Nauru";
    public const string AirBase_Mili = "Mili";
    public const string AirBase_Baker = "Baker";
    public const string AirBase_Nukufetau = "Nukufetau";
    public const string AirBase_Nanumea = "Nanumea";
    public const string AirBase_Colombo = "Colombo";
    public const string AirBase_Gan = "Gan";
    public const string AirBase_Padang = "Padang";
    public const string AirBase_Port_Blair = "PortBlair";
    public const string AirBase_Sabang = "Sabang";
    public const string AirBase_Singapore = "Singapore";
    public const string AirBase_Trincomalee = "Trincomalee";
    public const string AirBase_Status_New = "New";
    public const string AirBase_Status_OK = "OK";
    public const string AirBase_Status_Abandonned = "Abandonned";
    public const string AirBase_CAPStrategy_Classic = "Classic";
    public const string AirBase_CAPStrategy_Escort = "Escort";
    public const string AirBase_CAPStrategy_LRCAP = "LRCap";

    // Seaplane base names
    public const string SeaPlaneBase_Rabaul = "Rabaul SeaPlane Base";
    public const string SeaPlaneBase_Deboyne = "Deboyne";
    public const string SeaPlaneBase_Bowen = "Bowen";
    public const string SeaPlaneBase_Shortland = "Shortland";
    public const string SeaPlaneBase_Rekata = "Rekata";
    public const string SeaPlaneBase_Tulagi = "Tulagi";
    public const string SeaPlaneBase_Malaita = "Malaita";
    public const string SeaPlaneBase_IndispensableReefs = "Indispensable Reefs";
    public const string SeaPlaneBase_Samarai = "Samarai";
    public const string SeaPlaneBase_Ndeni = "Ndeni";
    public const string SeaPlaneBase_Vanikoro = "Vanikoro";
    public const string SeaPlaneBase_Luganville = "Luganville";
    public const string SeaPlaneBase_HavannahHarbor = "Havannah Harbor";
    public const string SeaPlaneBase_Noumea = "Noumea Harbor";
    public const string SeaPlaneBase_SaweniBay = "Saweni Bay";
    public const string SeaPlaneBase_MidwaySandIsland = "Midway-SandIsland";
    public const string SeaPlaneBase_Kure = "Kure";
    public const string SeaPlaneBase_Jaluit = "Jaluit";
    public const string SeaPlaneBase_Majuro = "Majuro";
    public const string SeaPlaneBase_Moen = "Moen";
    public const string SeaPlaneBase_Wotje = "Wotje";
    public const string SeaPlaneBase_Makin = "Makin";
    public const string SeaPlaneBase_Bokak = "Bokak";
    public const string SeaPlaneBase_Ebeye = "Ebeye";
    public const string SeaPlaneBase_Parry = "Parry";
    public const string SeaPlaneBase_Funafuti = "Funafuti Seaplane Base";
    public const string SeaPlaneBase_Nukufetau = "Nukufetau SeaPlane Base";
    public const string SeaPlaneBase_Nanumea = "Nanumea SeaPlane Base";
    public const string SeaPlaneBase_Seletar = "Seletar";
    public const string SeaPlaneBase_Addu = "Addu";
    public const string SeaPlaneBase_Koggala = "Koggala";
    public const string SeaPlaneBase_PortBlair = "Port Blair SeaPlane Base";

    // Air base types
    public const string AirBaseType_Fighter = "Fighter";
    public const string AirBaseType_LightBomber = "LightBomber";
    public const string AirBaseType_HeavyBomber = "HeavyBomber";

    // Air base fuel tank sizes
    public const string AirBaseFuelTanks_Tiny = "Tiny";
    public const string AirBaseFuelTanks_Small = "Small";
    public const string AirBaseFuelTanks_Medium = "Medium";
    public const string AirBaseFuelTanks_Large = "Large";
    public const string AirBaseFuelTanks_Huge = "Huge";

    // Areas
    public const string Area_NewGuinea = "NewGuinea";
    public const string Area_Solomon = "Solomon";
    public const string Area_Hawai = "Hawai";
    public const string Area_CentralPacific = "CentralPacific";
    public const string Area_IndianOcean = "IndianOcean";

    // Objective names
    public const string Objective_Port_Moresby = "Port Moresby";
    public const string Objective_JomardPassage = "Jomard Passage";
    public const string Objective_Lae = "Lae";
    public const string Objective_Tulagi = "Tulagi";
    public const string Objective_Guadalcanal = "Guadalcanal";
    public const string Objective_Tassafaronga = "Guadalcanal - Tassafaronga";
    public const string Objective_EspirituSanto = "Espiritu Santo";
    public const string Objective_Efate = "Efate";
    public const string Objective_SantaCruz = "Santa Cruz";
    public const string Objective_LungaPoint = "Guadalcanal - Lunga Point";
    public const string Objective_WatchTower_Guadalcanal = "Guadalcanal - Watchtower";
    public const string Objective_Buka = "Buka";
    public const string Objective_Bougainville = "Bougainville";
    public const string Objective_Kahili = "Kahili";
    public const string Objective_Midway = "Midway";
    public const string Objective_New_Goergia = "New Georgia";
    public const string Objective_None = "None";
    public const string Objective_Rabaul = "Rabaul";
    public const string Objective_Russell = "Russell";
    public const string Objective_Truk = "Truk";
    public const string Objective_Wake = "Wake";
    public const string Objective_Eniwetok = "Eniwetok";
    public const string Objective_Kwajalein = "Kwajalein";
    public const string Objective_Maloelap = "Maloelap";
    public const string Objective_Tarawa = "Tarawa";
    public const string Objective_Funafuti = "Funafuti";
    public const string Objective_Makin = "Makin";
    public const string Objective_Nauru = "Nauru";
    public const string Objective_Bengal = "Bengale";
    public const string Objective_Colombo = "Colombo";
    public const string Objective_Trincomalee = "Trincomalee";
}
