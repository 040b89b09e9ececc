using Zorvik.Engine;

namespace Zorvik;

/// <summary>What was painted and recorded for the game: signs, units at the sizes of their counters, and all sounds.</summary>
public sealed class SignPage : GalleryPage
{
    const int ColumnsOfSounds = 2;

    // In design units, as the sizes of counters.
    const int Room = 590, Margin = 16;

    static readonly int[] widths = [60, 110, 210];

    protected override void Build()
    {
        ShowSigns(Left.Section("Signs"));
        ShowColours(Left.Section("Signs with colours of their own"));
        ShowSounds(Left.Section("Sounds"));
        ShowUnits(Right.Section("Ships, aircraft and strikes"));
    }

    static void ShowSigns(Node section)
    {
        foreach (var look in Enum.GetValues<ButtonLook>())
        {
            var line = section.Line();
            foreach (string name in (string[])["ContextMenuActionRecall", "ContextMenuActionScout", "AirOperationLandingButton"])
            {
                line.Put(new PushButton { Look = look }, 44).AddSign(name);
                line.Put(new PushButton { Look = look, Enabled = false }, 44).AddSign(name);
            }
        }

        var choice = section.Line();
        var group = choice.Add<ToggleGroup>();
        foreach (string name in (string[])["CommandPanelFilterForce", "CommandPanelFilterSearch", "CommandPanelFilterWeather"])
            choice.Put(new ToggleButton { IsPlate = true, Group = group, Value = name == "CommandPanelFilterForce" }, 44).AddSign(name);
        choice.Put(new ToggleButton { IsPlate = true, Enabled = false }, 44).AddSign("CommandPanelFilterHex");

        var warning = section.Line().Put(Signs.Of("MapPieceComponentWarning"), 44);
        warning.Tint = warning.Scene.Theme.Alarm;
    }

    static void ShowColours(Node section)
    {
        var line = section.Line();
        foreach (string name in (string[])["Wind_Flag_White", "Wind_Flag_Red", "AirOperationOnDeckTraffic_Traffic_Ok", "AirOperationOnDeckTraffic_Traffic_Closed"])
            line.Put(Signs.Of(name), 44);
    }

    static void ShowSounds(Node section)
    {
        string bundle = PathUtil.Combine(PathData.AssetBundlesDirectory, PathData.SoundBundleName);
        var names = Directory.EnumerateFiles(bundle, "*.ogg").Select(file => Path.GetFileNameWithoutExtension(file)!).Order(StringComparer.Ordinal);
        foreach (string[] row in names.Chunk(ColumnsOfSounds))
        {
            var line = section.Line();
            foreach (string name in row) line.Put(new PushButton { Text = name }).Clicked += () => SoundManager.Instance.PlayAudioClip(name);
        }
    }

    /// <summary>As many as fit beside each other, on the colour of a counter.</summary>
    void ShowUnits(Node section)
    {
        var ships = new[] { "Akagi", "Enterprise", "Yamato", "Yubari", "Fletcher", "Ise", "Nagato" }.Select(Ship.BuildShipFromName).OfType<Ship>().ToList();
        ships[1].Sink();
        var aircraft = new[] { "A6M", "TBF", "B17", "E13A", "SBD", "H8K", "P38" }.Select(AirUnit.BuildAirUnit).OfType<AirUnit>().ToList();
        string[] strikes = ["Zero", "ZeroGreen", "AirStrike", "AirStrikeRed", "SeaPlaneUS", "SeaPlaneJPYellow", "AirStrikeBlue"];
        string air = PathUtil.Combine(PathData.AssetBundlesDirectory, PathData.AirBundleName);

        foreach (int width in widths)
        {
            float pixels = width * Scene.Scale;
            Show(width / 4, ships.Select(ship => UnitPictures.Of(ship, pixels)));
            Show(width / 2, aircraft.Select(unit => UnitPictures.Of(unit, pixels)));
            Show(width, aircraft.Select(unit => UnitPictures.Of(unit, pixels, fromAbove: true)));
            Show(width, strikes.Select(name => AM.LoadResourceFromBundle<Picture>(air, name + "@2x")));

            void Show(int height, IEnumerable<Picture?> pictures)
            {
                var line = section.Line(height + Margin);
                line.Add(new Backdrop { Colour = ImageUtil.cwShipColor.ToVector() });
                line.Get<Row>()!.Padding = new(Margin / 2, 0, Margin / 2, 0);
                foreach (var picture in pictures.Take(Room / (width + Margin))) line.Put(new PictureView { Picture = picture }, width, height);
            }
        }
    }
}
