using static Zorvik.Constants;
using static Zorvik.SideType;

namespace Zorvik;

/// <summary>
/// Scores a place on the map. Its owner scores the troops that he lands there; a place that the other side wants to take
/// scores as a whole, for the owner until enough enemies are ashore.
/// </summary>
public abstract class VictoryItem_Objective(string objective, int vpForControl = 10, int captureThreshold = 10, bool bonus = false)
    : VictoryItem("")
{
    const double BonusPerCompany = 0.5;

    public virtual int VPForControl() => vpForControl;

    /// <summary>The troops that must be landed to capture it.</summary>
    public virtual int CaptureThreshold() => captureThreshold;
    public virtual string ObjectiveName() => objective;
    public virtual string ObjectiveDisplayName() => Objective()?.name ?? "";
    public virtual string ObjectiveDisplayTRSName() => Objective()?.transportHexName ?? "";

    /// <summary>Whether troops beyond the threshold score, too.</summary>
    public virtual bool BonusForUnloadingOverTheThreshold() => bonus;

    /// <summary>Null on a map without it.</summary>
    public Objective? Objective() => GD.shared.HasMap ? GD.map.GetObjective(ObjectiveName()) : null;

    public virtual bool HasBeenCapturedBySide(SideType side) => Objective()?.HasBeenCapturedBySide(side) == true;

    public bool IsInvasion() => Objective() is { } place && place.controlledBy != place.side;

    public int RemaingTroopsForCapture() => IsInvasion()
        ? Math.Max(0, CaptureThreshold() - Objective()!.UnloadedTroopByside(Side.Opposite(Objective()!.controlledBy)))
        : 0;

    /// <summary>The troops with which its owner wins it back; 0 while he holds it, and where no landing can.</summary>
    public virtual int TroopsToRetake() => 0;

    public override bool IsApplicable(SideType side) => IsInvasion() || Objective()?.controlledBy == side;

    public override double Score(SideType side)
    {
        if (Objective() is not { } place) return 0;

        int troops = place.UnloadedTroopByside(side);
        if (!IsInvasion()) return place.controlledBy == side ? troops : 0;
        if (HasBeenCapturedBySide(side))
            return VPForControl() + (BonusForUnloadingOverTheThreshold() ? (troops - CaptureThreshold()) * BonusPerCompany : 0);

        bool isHeld = place.controlledBy == side && place.UnloadedTroopByside(Side.Opposite(side)) < CaptureThreshold();
        return isHeld ? VPForControl() : 0;
    }

    public override string Title()
    {
        if (Objective() == null) return "";

        string harbour = ObjectiveDisplayTRSName();
        return L.Str(IsInvasion() ? "Victory_Invasion_Title" : "Victory_Reinforcement_Title", L.Name(harbour != "" ? harbour : ObjectiveDisplayName()));
    }

    public override string Description()
    {
        if (Objective() is not { } place) return "";
        if (!IsInvasion()) return L.Str("Victory_Reinforcement_Description", L.Str(Side.TranslationKey_The(place.controlledBy)));

        string description = L.Str("Victory_Invasion_Description_1", VPForControl());
        if (RemaingTroopsForCapture() is > 0 and var troops)
            description += "\n" + L.Str("Victory_Invasion_Description_2", troops, L.Str(Side.TranslationKey_The(Side.Opposite(place.controlledBy))));
        else if (TroopsToRetake() is > 0 and var missing)
            description += "\n" + L.Str("Victory_Invasion_Description_3", missing, L.Str(Side.TranslationKey_The(place.controlledBy)));
        if (place.side == Both) description += "\n" + L.Str("Victory_Invasion_Description_5");
        if (BonusForUnloadingOverTheThreshold()) description += "\n" + L.Str("Victory_Invasion_Description_4", CaptureThreshold());
        return description;
    }
}

/// <summary>One of two places of which the invader needs both.</summary>
public abstract class VictoryItem_PairedObjective(
    string objective, string other, SideType invader, string condition, int vpForControl, int captureThreshold)
    : VictoryItem_Objective(objective, vpForControl, captureThreshold)
{
    public override double Score(SideType side) =>
        side != invader || GD.map.GetObjective(other)?.HasBeenCapturedBySide(invader) == true ? base.Score(side) : 0;

    public override string Description() => Objective() == null ? "" : base.Description() + "\n" + L.Str(condition);
}

public class VictoryItem_Bougainville() : VictoryItem_Objective(Objective_Bougainville, 20, 40, bonus: true);
public class VictoryItem_Buka() : VictoryItem_Objective(Objective_Buka, 5, 3);
public class VictoryItem_Ceylon_Columbo() : VictoryItem_Objective(Objective_Colombo, 15, 30, bonus: true);
public class VictoryItem_Ceylon_Trincomalee() : VictoryItem_Objective(Objective_Trincomalee, 5, 10);
public class VictoryItem_GuadalcanalLungaPoint() : VictoryItem_Objective(Objective_LungaPoint, 10, 5);
public class VictoryItem_GuadalcanalTassafaronga() : VictoryItem_Objective(Objective_Guadalcanal, 10, 10);
public class VictoryItem_Lae() : VictoryItem_Objective(Objective_Lae, 10, 15);
public class VictoryItem_Makin() : VictoryItem_Objective(Objective_Makin, 10, 10);
public class VictoryItem_Midway() : VictoryItem_Objective(Objective_Midway, 10, 30);
public class VictoryItem_PortMoresby() : VictoryItem_Objective(Objective_Port_Moresby, 20, 20);
public class VictoryItem_Tulagi() : VictoryItem_Objective(Objective_Tulagi, 10, 5);

public class VictoryItem_Efate()
    : VictoryItem_PairedObjective(Objective_Efate, Objective_EspirituSanto, Japanese, "Victory_OperationFS_JapaneseControl", 20, 20);

public class VictoryItem_EspirituSanto()
    : VictoryItem_PairedObjective(Objective_EspirituSanto, Objective_Efate, Japanese, "Victory_OperationFS_JapaneseControl", 20, 30);

public class VictoryItem_Eniwetok()
    : VictoryItem_PairedObjective(Objective_Eniwetok, Objective_Kwajalein, US, "Victory_Hailstone_USControl", 15, 15);

public class VictoryItem_Kwajalein()
    : VictoryItem_PairedObjective(Objective_Kwajalein, Objective_Eniwetok, US, "Victory_Hailstone_USControl", 15, 30);

public class VictoryItem_Guadalcanal_WatchTower() : VictoryItem_Objective(Objective_WatchTower_Guadalcanal, 30, 60, bonus: true)
{
    public override string ObjectiveDisplayName() => Objective_LungaPoint;
    public override string ObjectiveDisplayTRSName() => Objective_LungaPoint;
}

public class VictoryItem_Kahili() : VictoryItem_Objective(Objective_Kahili)
{
    public override string Title() => L.Str("Victory_OperationKe_Kahili");
}

public class VictoryItem_Wake() : VictoryItem_Objective(Objective_Wake, 20)
{
    /// <summary>The garrison grows with the troops that its owner lands.</summary>
    public override int CaptureThreshold() => base.CaptureThreshold() + (Objective() is { } wake ? wake.UnloadedTroopByside(wake.controlledBy) : 0);

    public override int TroopsToRetake() =>
        Objective() is { } wake ? Math.Max(0, wake.UnloadedTroopByside(Side.Opposite(wake.controlledBy)) - CaptureThreshold() + 1) : 0;
}
