using System.Text;
using System.Xml;
using static Zorvik.Constants;

namespace Zorvik;

/// <summary>An air base at a hex of the map. Its limits of 100 stand for none.</summary>
public abstract partial class FixedAirBase : AirBase
{
    const int NoLimit = 100;

    /// <summary>The label on the map counter.</summary>
    public string? shortName;

    /// <summary>The region of the map, such as "Solomon".</summary>
    public string? area;

    public int damage;

    /// <summary>Of ten repairs so many succeed.</summary>
    public int damageControl = 2;

    /// <summary>What the enemy's attacks, and those that he missed, tell about the base's prospects.</summary>
    public int threatIndex;
    public int missedAttacksIndex;
    public bool mayBeAbandonned = true;
    public string status = AirBase_Status_OK;

    /// <summary>Coastal guns now and at set-up. Heavy damage can bring them below 0, which counts as none.</summary>
    public int shoreDefenseGuns;
    public int initialShoreDefenseGuns;
    public int shoredefenseCaliber = 6;

    public HangarBox hangarBox;
    public ServicingBox servicingBox;
    public ReadyBox readyBox;
    public UnreadyBox unreadyBox;

    /// <summary>The base takes part in the game.</summary>
    public bool isActive;
    public bool isConcealed;
    public bool isHavingFuelLimits;
    public int fuelPoints = 99999;

    /// <summary>Moves that a full box or a limit has held up.</summary>
    public int airOpTraffic;
    public int numberOfCAPLaunchedThisPhase;

    protected FixedAirBase()
    {
        side = SideType.US;
        hangarBox = new HangarBox { airBase = this };
        servicingBox = new ServicingBox { airBase = this };
        readyBox = new ReadyBox { airBase = this };
        unreadyBox = new UnreadyBox { airBase = this };
    }

    public override string DisplayName() => L.Name(name);

    public abstract override FixedAirBase? CloneForPrediction();

    protected override IEnumerable<AirBaseBox> GroundBoxes() => [unreadyBox, readyBox, hangarBox, servicingBox];

    public override AirUnitGroup GroundedAirUnits() =>
        AirBaseBox.GetAll([hangarBox, servicingBox, readyBox, unreadyBox], unit => !unit.isDestroyed);

    public override int CountOnTheGround(AirOpMissionType mission, Predicate<AirUnit>? kind = null) =>
        CountIn(mission, kind, hangarBox, servicingBox, readyBox, unreadyBox);

    public override int FightersWithCAPMission() =>
        capBox.count + CountOnTheGround(capBox.MissionType);

    public bool HasBeenNeutralizeByEnemyTroops() => GD.map.GetObjectives()?.Exists(objective =>
        objective.isActive
        && objective.transportHexNumber == hexNumber
        && objective.CaptureThreshold() is >= 1 and var threshold
        && objective.UnloadedTroopByside(Side.Opposite(side)) >= threshold) == true;

    // What the historical bases set

    public virtual void InitAirBaseWithHistoricalData() { }
    public virtual void DispatchAirUnits() { }

    public override void InitSearchPattern() => SetSearchPattern(DirectionType.NW);

    protected void SetSearchPattern(DirectionType startDirection)
    {
        foreach (var box in new[] { searchBox, searchBox2 })
        {
            box.arc = 6;
            box.startDirection = startDirection;
            box.maxRange = 32;
        }
    }

    public virtual int LongRangeAA() => 0;
    public virtual int ShortRangeAA() => 0;

    // Units that may move in a phase

    public virtual int ServicingLimit() => NoLimit;
    public virtual int LaunchAndLandingLimit() => NoLimit;
    public virtual int EmergencyLandingLimit() => NoLimit;
    public virtual bool UseEmergencyLanding() => false;
    public virtual int LaunchAndLandingDeckLimit() => NoLimit;
    public virtual int EmergencyLaunchAndLandingDeckLimit() => NoLimit;
    public virtual int RaiseLimit() => NoLimit;
    public virtual int LowerLimit() => NoLimit;

    public override void CleanBoxLimits()
    {
        base.CleanBoxLimits();
        ResetNumberOfCAPLaunchedThisPhase();
    }

    public void ResetNumberOfCAPLaunchedThisPhase() => numberOfCAPLaunchedThisPhase = 0;

    public override bool HasNoRoomForMoreAirUnits() => isHavingFuelLimits && fuelPoints <= 0;

    // Fuel

    const int FuelOfBomber = 2;

    /// <summary>Take-offs of bombers that the fuel allows.</summary>
    public int BombersWithFuel => fuelPoints / FuelOfBomber;

    /// <summary>Enough for a strike or two, if its player saves it for them.</summary>
    public bool HasLittleFuel => isHavingFuelLimits && BombersWithFuel is >= 1 and <= 15;

    /// <summary>Gives the base a stock as bases of its size had. Any other text changes nothing.</summary>
    public void SetFuelPointsFromSize(string size)
    {
        int? stock = size switch
        {
            AirBaseFuelTanks_Huge => DiceUtil.DX(20) + 90,
            AirBaseFuelTanks_Large => DiceUtil.DX(15) + 70,
            AirBaseFuelTanks_Medium => DiceUtil.DX(10) + 45,
            AirBaseFuelTanks_Small => DiceUtil.DX(5) + 20,
            AirBaseFuelTanks_Tiny => 10,
            _ => null,
        };
        if (stock is { } points) SetFuelPoints(points * (GD.IsSidePlayedByComputer(side) ? 3 : 2));
    }

    public void SetFuelPoints(int value)
    {
        fuelPoints = Math.Max(value, 0);
        isHavingFuelLimits = true;
    }

    public void AddFuelPoints(int value) => fuelPoints = Math.Max(fuelPoints + value, 0);

    public void UnexpandFuelToTakeOff(AirUnit unit, bool CAPMission) => ExpandFuelToTakeOff(unit, CAPMission, reverse: true);

    /// <summary>Spends the fuel for a take-off, or returns it when the take-off is taken back.</summary>
    public void ExpandFuelToTakeOff(AirUnit unit, bool CAPMission, bool reverse)
    {
        if (!isHavingFuelLimits) return;

        int points = unit switch
        {
            StrategicBomber => 3,
            Bomber => FuelOfBomber,
            Fighter when CAPMission => FuelForPatrol(reverse),
            _ => 1,
        };
        AddFuelPoints(reverse ? points : -points);
    }

    /// <summary>Two fighters on patrol share one point, spent by the first. The count starts afresh with every pair.</summary>
    int FuelForPatrol(bool reverse)
    {
        numberOfCAPLaunchedThisPhase += reverse ? -1 : 1;
        if (numberOfCAPLaunchedThisPhase % 2 != 0) return !reverse && numberOfCAPLaunchedThisPhase == 1 ? 1 : 0;

        numberOfCAPLaunchedThisPhase = 0;
        return reverse ? 1 : 0;
    }

    /// <summary>What a prediction needs of the base. All else the copy has from its historical class.</summary>
    protected void CopyStateTo(FixedAirBase copy)
    {
        copy.shortName = shortName;
        copy.area = area;
        copy.side = side;
        copy.hexNumber = hexNumber;
        copy.isActive = isActive;
        copy.isHavingFuelLimits = isHavingFuelLimits;
        copy.fuelPoints = fuelPoints;
        copy.priorityMissionNumber = priorityMissionNumber;
        copy.skipLandingForThisPhase = skipLandingForThisPhase;
        copy.capStrategy = capStrategy;

        // Not through GetDamage, which would shoot at the guns a second time.
        copy.damage = damage;
        copy.shoreDefenseGuns = shoreDefenseGuns;
        copy.initialShoreDefenseGuns = initialShoreDefenseGuns;
        copy.shoredefenseCaliber = shoredefenseCaliber;

        CopyAirborneBoxesTo(copy);
        copy.hangarBox = hangarBox.CloneForPrediction();
        copy.servicingBox = servicingBox.CloneForPrediction();
        copy.readyBox = readyBox.CloneForPrediction();
        copy.unreadyBox = unreadyBox.CloneForPrediction();
        foreach (var box in copy.GroundBoxes()) box.airBase = copy;
    }

    // Player rules

    public bool MayBeStrikedByHumanPlayer(AirBaseBox? box, AirStrike? strike) =>
        side != GD.SidePlayedByHumanPlayerOnThisDevice()
        && box?.AtLeastASeaPlaneAllocatedToThisMission() != true
        && strike?.AtLeastASeaPlaneAllocatedToThisMission() != true;

    public bool MayRebaseOnByHumanPlayer(AirBaseBox? box, AirStrike? strike)
    {
        if (side != GD.SidePlayedByHumanPlayerOnThisDevice()) return false;
        if (box != null)
            return MayTake(box.AtLeastANonSeaPlaneAllocatedToThisMission(), box.AtLeastASeaPlaneAllocatedToThisMission());
        return strike != null
            && MayTake(strike.AtLeastANonSeaPlaneAllocatedToThisMission(), strike.AtLeastASeaPlaneAllocatedToThisMission());
    }

    bool MayTake(bool landPlanes, bool seaPlanes) =>
        !(landPlanes && this is SeaPlaneBase) && !(seaPlanes && this is LandAirBase);

    public bool IsPort() => hexNumber >= 1 && GD.GetPorts()?.Exists(port => port.hexNumber == hexNumber) == true;

    // The saved element

    /// <summary>The attributes and boxes of a fixed base, to follow the start that its kind has written.</summary>
    protected void WriteFixedAirBase(StringBuilder xml, bool forLog)
    {
        xml.Flag(nameof(isActive), isActive)
            .Attribute(nameof(side), side)
            .Attribute(nameof(status), status)
            .Flag(nameof(isConcealed), isConcealed)
            .Flag(nameof(isHavingFuelLimits), isHavingFuelLimits);
        if (isHavingFuelLimits) xml.Attribute(nameof(fuelPoints), fuelPoints);
        xml.Number(nameof(damage), damage)
            .Number(nameof(shoreDefenseGuns), shoreDefenseGuns)
            .Number(nameof(shoredefenseCaliber), shoredefenseCaliber)
            .Number(nameof(initialShoreDefenseGuns), initialShoreDefenseGuns)
            .Number(nameof(threatIndex), threatIndex)
            .Number(nameof(missedAttacksIndex), missedAttacksIndex)
            .Number(nameof(numberOfCAPLaunchedThisPhase), numberOfCAPLaunchedThisPhase)
            .Number(nameof(airOpTraffic), airOpTraffic);
        if (mayBeAbandonned != WhenNew.mayBeAbandonned) xml.Attribute(nameof(mayBeAbandonned), mayBeAbandonned);
        WriteAirBase(xml, forLog);
        if (forLog) return;

        hangarBox.WriteXML(xml);
        servicingBox.WriteXML(xml);
        readyBox.WriteXML(xml);
        unreadyBox.WriteXML(xml);
    }

    /// <summary>The base as a war without aircraft, fuel and guns for it begins, to compare with.</summary>
    protected FixedAirBase WhenNew
    {
        get
        {
            if (field != null) return field;

            field = BuildAnew();
            field.BeginWarEmpty();
            return field;
        }
    }

    /// <summary>What every base has from the first turn.</summary>
    public void BeginWarEmpty()
    {
        InitSearchPattern();
        if (this is LandAirBase) airAttacksOnThisAirbase = 1;
    }

    /// <summary>A closed base may open one day, but most have nothing to tell.</summary>
    public bool IsWorthSaving => isActive || ToXML() != (textWhenNew ??= WhenNew.ToXML());

    string? textWhenNew;

    /// <summary>A new base of the same name; a plain one for a name without history.</summary>
    protected abstract FixedAirBase BuildAnew();

    protected override string CapStrategyWhenNew => WhenNew.capStrategy;

    protected override IEnumerable<AirBaseBox> SavedBoxes => [.. base.SavedBoxes, hangarBox, servicingBox, readyBox, unreadyBox];

    public override void ReadXML(XmlNode element)
    {
        damage = element.Number(nameof(damage));
        isActive = element.Flag(nameof(isActive));
        if (!isActive && element.Attributes!.Cast<XmlAttribute>().Any(flag => IsMisspelt(flag.Name, nameof(isActive)))) throw element.Unknown();

        isConcealed = element.Flag(nameof(isConcealed));
        isHavingFuelLimits = element.Flag(nameof(isHavingFuelLimits));
        if (isHavingFuelLimits) fuelPoints = element.Number(nameof(fuelPoints)) * FuelFactor;
        shoreDefenseGuns = element.Number(nameof(shoreDefenseGuns));
        shoredefenseCaliber = element.Number(nameof(shoredefenseCaliber));
        initialShoreDefenseGuns = element.Number(nameof(initialShoreDefenseGuns));
        var holder = element.Member(nameof(side), SideType.None);
        if (holder == SideType.None && element.Text(nameof(side)) is not ("" or nameof(SideType.None))) throw element.Unknown();

        side = holder is SideType.None or SideType.Both ? WhenNew.side : holder;
        threatIndex = element.Number(nameof(threatIndex));
        missedAttacksIndex = element.Number(nameof(missedAttacksIndex));
        status = element.Text(nameof(status));
        numberOfCAPLaunchedThisPhase = element.Number(nameof(numberOfCAPLaunchedThisPhase));
        airOpTraffic = element.Number(nameof(airOpTraffic));
        if (element.Flag(nameof(mayBeAbandonned))) mayBeAbandonned = element.Text(nameof(mayBeAbandonned)).ToBoolean();
        base.ReadXML(element);
    }

    // One wrong letter, and the base with all its aircraft would be closed.
    static bool IsMisspelt(string text, string word) =>
        text.Length == word.Length && text.Zip(word).Count(letters => letters.First != letters.Second) == 1;

    // Stocks were once counted in drums of twice the size.
    static int FuelFactor => GD.shared.IsFromBefore("1.10.005") ? 2 : 1;
}
