using System.Text;
using System.Xml;

namespace Zorvik;

/// <summary>The turn has passed to the other player.</summary>
public class EnemyTurnLogEvent : LogEvent
{
    public EnemyTurnLogEvent() : base("TimeRule", "Log_EnemyTurn", isMajor: true)
    {
        playSoundWhenMajor = false;
        willBeSaved = false;
    }

    /// <summary>For whoever has handed the turn over. He knows it, so it is no news to him.</summary>
    public static EnemyTurnLogEvent For(SideType side)
    {
        var entry = new EnemyTurnLogEvent { side = side };
        entry.ThisHasJustBeenReadByThisSide(side);
        return entry;
    }

    /// <summary>Who plays by e-mail has to find the file to send.</summary>
    public override string Message() => GD.GameHeader() is { gameType: GameType.PBEM } header
        ? Title() + "\n" + L.Str("OnlineGame_PBEMPath", FileManager.PathForMultiPlayerGame(header))
        : Title();
}

/// <summary>What one player writes to the other.</summary>
public class MessageLogEvent() : LogEvent("Forum", "Log_Messaging")
{
    public SideType sendingSide;

    /// <summary>Written while the opponent plays; not yet part of the game's own log.</summary>
    public bool isTemp;

    /// <summary>The last word of who gives up, which the other reads in his own language.</summary>
    public bool isSurrender;

    public override string ElementName => "mle";

    public override string Message() => isSurrender ? SurrenderLogEvent.Told(sendingSide) : base.Message();

    public override string ImageName() => "MessageReadOnly_" + sendingSide;

    public override string ActionImageName() => "Message_" + sendingSide;

    public override string ActionMessage() => L.Str("Log_Edit");

    public override bool UseActionButton() => MayEdit();

    /// <summary>Until the opponent has read it.</summary>
    public bool MayEdit() =>
        !isSurrender && (isTemp || !GD.ReadOnlyMode())
        && sendingSide == GD.SidePlayedByHumanPlayerOnThisDevice()
        && !HasBeenDisplayedToSide(Side.Opposite(sendingSide));

    protected override void WriteDetails(StringBuilder xml) => xml.Attribute("sendingSide", sendingSide).Flag("isSurrender", isSurrender);

    protected override void ReadDetails(XmlNode element)
    {
        sendingSide = element.Member("sendingSide", SideType.None);
        isSurrender = element.Flag("isSurrender");
    }
}

/// <summary>Something that a scenario's special rules brought about.</summary>
public class ScenarioLogEvent : LogEvent
{
    public ScenarioLogEvent() : base("Advanced", "Log_ScenarioEvent") => translateMessage = true;

    public override string ElementName => "sle";

    public override NewsWeight Weight => IsEndOfSurprise ? NewsWeight.Carriers : base.Weight;

    public override string Title() => IsEndOfSurprise ? L.Str("Log_Title_SurpriseOver") : base.Title();

    bool IsEndOfSurprise => _Message is Constants.ScenarioEvent_Midway_SurpriseLost or Constants.ScenarioEvent_RevengeRaids_SurpriseLost;
}

public class SurrenderLogEvent() : LogEvent("Surrender", "Log_Title_Surrender", isMajor: true)
{
    public SideType surrenderedSide;

    public override string ElementName => "sule";

    public override NewsWeight Weight => NewsWeight.Loss;

    public override string Message() => Told(surrenderedSide);

    /// <summary>"The Americans surrender."</summary>
    internal static string Told(SideType side) => L.Str("Log_Surrender", L.Str(Side.TranslationKey_The(side)));

    protected override void WriteDetails(StringBuilder xml) => xml.Attribute("surrenderedSide", surrenderedSide);

    protected override void ReadDetails(XmlNode element) => surrenderedSide = element.Member("surrenderedSide", SideType.None);
}

/// <summary>A tip of the day.</summary>
public class TipLogEvent : LogEvent
{
    /// <summary>The key of the tip.</summary>
    public string? code;

    /// <summary>The base that it is about, and how many air units; none for most tips.</summary>
    public string? place;
    public int units;

    /// <summary>Where a strike needs an order; 0 for most tips.</summary>
    public int strikeHex;

    public TipLogEvent() : base("Help", "Log_Tips") { }

    public TipLogEvent(SideType side, string code) : this()
    {
        this.side = side;
        this.code = code;
    }

    public override string ElementName => "tle";

    public override NewsWeight Weight => code switch
    {
        _ when IsShortOfFuel => EndangersMany ? NewsWeight.Damage : NewsWeight.Aircraft,
        "Tip_PatrolHeldUp" or "Tip_PatrolHeldUp_Price" => NewsWeight.Alarm,
        "Tip_NoDeck" or "Tip_StrikeFuel" or "Tip_PatrolSpent" or "Tip_EscortSpent" or "Tip_LittleFuel" or "Tip_TargetGone" => NewsWeight.Damage,
        _ => base.Weight,
    };

    /// <summary>Too many for other news to hide.</summary>
    public bool EndangersMany => (IsShortOfFuel || code is "Tip_NoDeck" or "Tip_StrikeFuel") && units >= 4;

    public bool IsShortOfFuel => code is "Tip_ShortOfFuel" or "Tip_OutOfFuel" or "Tip_OutOfFuel_Strike" or "Tip_OutOfFuel_NoRoom" or "Tip_OutOfFuel_NoHelp";

    public override int Place => strikeHex;

    /// <summary>Tips are major at dawn, at nightfall and when aircraft need an order. After many a patrol, the player wants no other.</summary>
    public override bool autoOpenWhenMajor => code != "Tip_NoPatrol";

    // Saved games keep the code.
    public override string Title() => code switch
    {
        "Tip_Dawn" => L.Str("Log_Title_Dawn"),
        "Tip_Nightfall" => L.Str("Log_Title_Nightfall"),
        "Tip_LateStrike_Landing" or "Tip_LateStrike_Landing_Price" or "Tip_LateStrike_Wind" =>
            place == null ? L.Str("Log_Title_LateStrike") : L.Str("Statement_About", L.Str("Log_Title_LateStrike"), L.Name(place)),
        _ when IsShortOfFuel || code == "Tip_StrikeFuel" => L.Str("Log_Title_ShortOfFuel"),
        "Tip_NoDeck" => L.Str("Log_Title_NoDeck"),
        "Tip_TargetGone" => L.Str("Log_Title_StrikeWithoutTarget"),
        "Tip_NoPatrol" => L.Str("Log_Title_NoPatrol"),
        "Tip_PatrolHeldUp" or "Tip_PatrolHeldUp_Price" => L.Str("Log_Title_PatrolHeldUp"),
        "Tip_PatrolSpent" => L.Str("Log_Title_PatrolSpent"),
        "Tip_EscortSpent" => L.Str("Log_Title_EscortSpent"),
        "Tip_LittleFuel" => L.Str("Log_Title_LittleFuel"),
        _ => base.Title(),
    };

    public override string ImageName() => code is "Tip_Dawn" or "Tip_Nightfall" ? "TimeRule" : base.ImageName();

    public override string ActionImageName() => LeadsToAircraft ? "E13AWhite" : ImageName();

    bool LeadsToAircraft => place != null || IsDawn;

    /// <summary>The aircraft of all bases need orders.</summary>
    public bool IsDawn => code == "Tip_Dawn";

    /// <summary>The base whose aircraft need an order; null for most tips, and once it is lost or has no more carriers.</summary>
    public AirBase? AirBase => place == null ? null
        : GD.AllActiveAirBases().Find(airBase => airBase.side == side && airBase.NameInLog == place && airBase.IsCommandedByPlayer);

    /// <summary>A night has more than twenty phases, and in most of them little happens.</summary>
    public override bool UseActionButton() => strikeHex == 0 && AirBase != null ||
        !GD.ReadOnlyMode() && GD.GameSequence() is var clock && day == clock.day && (IsDawn || code == "Tip_Nightfall" && (clock.IsSunset() || clock.IsAfterSunSet()));

    public override string ActionMessage() => L.Str(LeadsToAircraft ? "CommandPanelAirOp" : "NextPhasePassWindow");

    /// <summary>Each morning, seaplanes are the most work.</summary>
    public override string Message() => IsDawn && GD.scenario.MayPlayerOnThisDeviceLeaveSeaPlanesToCaptains()
        ? L.Sentences(L.Str(code), L.Str("Tip_Dawn_SeaPlanes"))
        : units > 0 ? L.Str(code, units, L.Name(place)) : L.Str(code);

    protected override void WriteDetails(StringBuilder xml) => xml.Attribute("code", code).Text("place", place).Number("units", units).Number("strikeHex", strikeHex);

    protected override void ReadDetails(XmlNode element) =>
        (code, place, units, strikeHex) = (element.Text("code"), element.Text("place"), element.Number("units"), element.Number("strikeHex"));
}
