using Zorvik.Engine;

namespace Zorvik;

// What a hex tells when the pointer rests on it.
public sealed partial class HexCellView
{
    const int FirstObjectiveLine = 1, SecondObjectiveLine = 2, SeaPlaneSpotLine = 10;

    /// <summary>Null for a hex that has had nothing to tell yet.</summary>
    public MapTooltipComponent? Tooltip => Node.Find<MapTooltipComponent>();

    public void ShowTooltip() => Tooltip?.OnPointerEnter();

    public void HideTooltip() => Tooltip?.OnPointerExit();

    void UpdateTooltip(bool updateWording)
    {
        Tell(FirstObjectiveLine, CellStatusType.ObjectiveFirstSide, "Objective_Tooltip_JP", "ObjectiveStarMap_Gold");
        Tell(SecondObjectiveLine, CellStatusType.ObjectiveSecondSide, "Objective_Tooltip_US", "ObjectiveStarMap_Silver");
        Tell(SeaPlaneSpotLine, CellStatusType.SeaPlaneSpot, "Map_Legend_SeaPlaneSpot", "SeaplaneBaseHex Tooltip");

        void Tell(int line, CellStatusType status, string text, string picture)
        {
            if (!cell!.HasStatus(status)) Tooltip?.DeleteEntry(line);
            else if (Tooltip?.EntryExist(line) != true)
                (Tooltip ?? AddTooltip()).Add(AM.LoadResource<Picture>(PathData.PathToMap(picture)), L.Str(text), Colors.White, line);
            else if (updateWording) Tooltip.UpdateEntry(line, L.Str(text));
        }
    }

    /// <summary>It opens above the hex, or it would hide what it speaks of.</summary>
    MapTooltipComponent AddTooltip() =>
        new Node("Tooltip", Node) { LocalPosition = new(0, 0, HexMetrics.outerRadius) }.Add<MapTooltipComponent>();
}
