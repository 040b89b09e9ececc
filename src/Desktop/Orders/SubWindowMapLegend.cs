using Zorvik.Engine;

namespace Zorvik;

/// <summary>Explains the marks of the map.</summary>
public sealed class SubWindowMapLegend : InformationWindow
{
    Node _CoastalAndSeaPlaneBaseSpot = null!;

    protected override void OnCreate()
    {
        base.OnCreate();
        SetTitle(L.Str("SubWindowMapLegend"));
        foreach (string weather in (string[])["Cloud", "Rain", "Storm"]) Add(weather, L.Str($"Weather_{weather}"), L.Str($"Weather_Tooltip_{weather}"));
        Add("Coastal", L.Str("Map_Legend_Coastal"));
        _CoastalAndSeaPlaneBaseSpot = Add("SeaPlaneSpot", L.Str("Map_Legend_SeaPlaneSpot"));
    }

    Node Add(string picture, params string[] words)
    {
        var line = Column.Line();
        line.Fit = Fit.Height;
        line.Put(new PictureView { Picture = AM.LoadResource<Picture>(PathData.PathToMap(picture)), IsSign = true }, 48, 48);
        new Node("Text", line) { Grow = 1, Fit = Fit.Height }.Add(new TextLabel { Text = InfoText.Lines(words), Plain = true });
        return line;
    }

    /// <summary>Anchorages only matter to who commands seaplanes.</summary>
    protected override void OnEnableView()
    {
        if (hasBeenInitialized) _CoastalAndSeaPlaneBaseSpot.Active = GD.scenario.MayPlayerOnThisDeviceInteractWithOwnedSeaPlanes();
    }
}
