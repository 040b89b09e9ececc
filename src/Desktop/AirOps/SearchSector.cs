using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>A search sector as it lies on the chart: from its first direction on clockwise.</summary>
public sealed class SearchSector : Component
{
    PictureView zone = null!;

    protected override void OnCreate()
    {
        Node.PassPointer = true;
        new Node("Shadow", Node) { PassPointer = true }.Fill().Add(Signs.Of("AirOperationSearchButton_SearchZoneShadow")).Tint = Scene.Theme.Well;
        zone = new Node("Zone", Node) { PassPointer = true }.Fill().Add(Signs.Of("AirOperationSearchButton_SearchZone"));
        zone.Filling = Filling.Clockwise;
        zone.Tint = Scene.Theme.Accent;
    }

    public void Show(DirectionType start, int degrees)
    {
        // Pictures are filled from the top on, which is 90 degrees before east.
        zone.Node.Angle = -90 - 60 * (int)start;
        zone.Share = degrees / 360f;
    }
}
