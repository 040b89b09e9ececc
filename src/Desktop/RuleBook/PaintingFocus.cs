namespace Zorvik;

/// <summary>Where the subjects of paintings stand, as a part of the width. On narrow pages, the rest is cut off.</summary>
static class PaintingFocus
{
    static readonly Dictionary<string, float> places = new()
    {
        ["Introduction_Theatre"] = 0.4f,
        ["ScenImg_Coral_Sea"] = 0.62f,
        ["ScenImg_Operation_FS"] = 0.42f,
        ["ScenImg_Rabaul_Bougainville"] = 0.75f,
        ["ScenImg_Revenge"] = 0.3f,
        ["ScenImg_Santa_Cruz"] = 0.68f,
        ["ScenImg_Torpedo_Alley"] = 0.6f,
        ["ScenImg_Tuto1"] = 0.43f,
        ["ScenImg_Wake"] = 0.35f,
        ["ScenLoading_Eastern_Solomons"] = 0.38f,
        ["ScenLoading_Essex"] = 0.4f,
        ["ScenLoading_Indian_Ocean_Raid"] = 0.15f,
        ["ScenLoading_Torpedo_Alley"] = 0.4f,
        ["ScenLoading_Tuto1"] = 0.7f,
        ["ScenLoading_Wake"] = 0.65f,
        ["ScenSeaplane_Lagoon"] = 0.62f,
        ["ScenSubmarine_Hunt"] = 0.62f,
        ["ScenSubmarine_Periscope"] = 0.6f,
        ["ScenSubmarine_Stalk"] = 0.4f,
        ["ScenWeather_Deck"] = 0.65f,
        ["ScenWeather_Scout"] = 0.72f,
        ["ScenWeather_Strike"] = 0.68f,
    };

    public static float Of(string painting) => places.GetValueOrDefault(painting, 0.5f);
}
