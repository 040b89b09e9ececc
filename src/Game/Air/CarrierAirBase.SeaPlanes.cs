namespace Zorvik;

/// <summary>Aircraft in the air whose ships have been crippled or have left.</summary>
public partial class CarrierAirBase
{
    public void EffectsOfAllCarriersDefinitivelyInoperativeOnAirborneUnits() =>
        EffectsOfDefinitivelyInoperativeAirBaseOnAirborneUnits();

    /// <summary>The force leaves the map with all that is in its boxes. Only its strikes have to look for another base.</summary>
    public void LeaveMap()
    {
        RedirectStrikes();
        LeaveStrikesToOthers();
    }

    /// <summary>Sends seaplanes for which the force has no room left to other anchorages and ships.</summary>
    public void EffectsOfCruiserCripplingOnAirBorneUnits()
    {
        int surplus = NumberOfSeaPlanesWithoutPlace();
        if (surplus < 1) return;

        SearchBoxToStartANewSearchMission().immediateSearchRequired = true;
        var seaPlanes = AirborneUnits().NonDestroyedSeaPlanesOrderedByEnduranceLeftDesc().SortByEnduranceLeftDescOrder();
        foreach (var unit in seaPlanes)
        {
            if (surplus == 0) return;
            if (RefugeFor(unit, hexNumber) is not { } refuge) continue;

            surplus--;
            SendTo(refuge, unit);
        }
    }

    void SendTo(AirBase refuge, AirUnit unit)
    {
        if (AirborneBoxContainingAirUnit(unit) is { } box)
        {
            box.Remove(unit);
            StartTransferTo(refuge, unit);
            return;
        }

        // Players steer the transfers of their seaplanes themselves.
        bool isSteered = GD.scenario.MaySideInteractWithOwnedSeaPlanes(side);
        foreach (var strike in GD.shared.AirStrikes().Values.ToList())
        {
            if (strike.Contains(unit) && !(strike.isTransferMission && isSteered)) Redirect(strike, refuge);
        }
    }

    void StartTransferTo(AirBase refuge, AirUnit unit)
    {
        unit.ResetMissionNumber();
        var transfer = new AirStrike
        {
            side = unit.side,
            startAirBase = this,
            returnAirBase = this,
            targetAirBase = refuge,
            isTransferMission = true,
        };
        transfer.targetLastKnownPosition = transfer.hexNumber;
        transfer.Add(unit);
        AirStrike.CompleteAirStrikeInitationFrom(transfer, strikeBox);
    }

    void Redirect(AirStrike strike, AirBase refuge)
    {
        bool isOutboundTransfer = strike.isTransferMission && !strike.isReturning;
        if (!isOutboundTransfer && strike.returnAirBase?.name == name) strike.returnAirBase = refuge;
        else if (isOutboundTransfer && strike.targetAirBase == this) strike.SetTargetAirBase(refuge);
        else return;

        GD.screen.Synchronize(strike);
    }
}
