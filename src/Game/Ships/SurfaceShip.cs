namespace Zorvik;

/// <summary>A ship that fights with its guns: battleships, cruisers and destroyers.</summary>
public abstract class SurfaceShip : Ship
{
    /// <summary>The rank in lists of ships, highest first: a sunk ship comes last, a damaged one after its equals.</summary>
    public int ImportanceFordisplayOrder()
    {
        if (IsSunk()) return Spec.ImportanceForDisplayOrder - 100;
        return Spec.ImportanceForDisplayOrder - (IsHeavyDamaged(true) ? 1 : 0);
    }

    public override int InitialSurfaceFactors() => Answer(Spec.InitialSurfaceFactors);

    public override int SurfaceFactors()
    {
        int initial = InitialSurfaceFactors();
        if (IsSunk() || initial == 0) return 0;

        int guns = (int)Math.Ceiling((double)OperativeTurrets() / _Turrets * initial);
        if (initial < 5) return guns;

        // Secondary guns keep a large ship fighting when its turrets are gone; on a small one they are all it has.
        int secondaryGuns = ConvertUtil.DivideUp(5 * (100 - RatioAADestroyed()), 100);
        return initial == 5 ? Math.Min(guns, secondaryGuns) : Math.Max(guns, secondaryGuns);
    }

    public override int ShoreBombardment() => (int)Math.Round(SurfaceFactors() * Spec.ShoreBombardmentPercent / 100.0);

    public override bool MayOperateSeaPlanesAtSea(bool observed) => MayOperateSeaPlanes(observed) && _HangarCapacity > 0;
}
