namespace Zorvik;

public class LandAirBase : FixedAirBase
{
    public int runways = 1;
    public string type = "LightBomber";

    public static LandAirBase BuildLandAirbase(string name) => new() { name = name };
}
