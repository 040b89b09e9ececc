using Zorvik.Engine;

namespace Zorvik;

// What a hex tells when the pointer rests on it. It is written then, so it never goes stale.
public sealed partial class HexCellView
{
    /// <summary>The order of the lines, from the top.</summary>
    enum Line
    {
        FirstObjective = 1,
        SecondObjective,
        Autopilot,
        AirStrike,
        Landing,
        Force,
        FirstBase,
        SecondBase,
        Weather,
        Search,
        SeaPlaneSpot,
        Move,
    }

    /// <summary>Null for a hex on which the pointer hasn't rested yet.</summary>
    public MapTooltipComponent? Tooltip => Node.Find<MapTooltipComponent>();

    /// <param name="isMissedMove">Whether the player has clicked a hex to which he can drag a force. That ends the marks, so the words have to stay.</param>
    public void ShowTooltip(bool isMissedMove = false)
    {
        var tooltip = Tooltip ?? new Node("Tooltip", Node).Add<MapTooltipComponent>();
        tooltip.DeleteAllEntries();
        Write(tooltip, isMissedMove);
        tooltip.OnPointerEnter();
    }

    public void HideTooltip()
    {
        Cancel(nameof(TellSearchers));
        Tooltip?.OnPointerExit();
    }

    /// <summary>Explains the colour of the open sea, once the pointer rests there: most of the map is searched, and the words would follow each move.</summary>
    void TellSearchersSoon()
    {
        const float RestSeconds = 0.8f;

        Cancel(nameof(TellSearchers));
        if (GetTop() == null) Call(nameof(TellSearchers), RestSeconds, TellSearchers);
    }

    void TellSearchers()
    {
        if (GD.mapView is not { mapSelector.running: false, searchView.Node.Active: true } || GetTop() != null) return;
        if (HexSearchView.SearchersOf(hexNumber) is not { Length: > 0 } searchers || Tooltip is not { } tooltip) return;

        tooltip.Add(Sign("CommandPanelFilterSearch"), $"{L.Str("SubWindowLocalWeather_Searchers")} {searchers}", Colors.White, (int)Line.Search);
        tooltip.OnPointerEnter();
    }

    void Write(MapTooltipComponent tooltip, bool isMissedMove)
    {
        if (cell == null || GD.mapView is not { } map) return;

        bool isExplained = false;
        if (Is(CellStatusType.ObjectiveFirstSide)) Tell(Line.FirstObjective, MapPicture("ObjectiveStarMap_Gold"), L.Str("Objective_Tooltip_JP"));
        if (Is(CellStatusType.ObjectiveSecondSide)) Tell(Line.SecondObjective, MapPicture("ObjectiveStarMap_Silver"), L.Str("Objective_Tooltip_US"));
        if (Is(CellStatusType.Autopilot)) Tell(Line.Autopilot, MapPicture("Flag_Yellow"), Lines($"{L.Str("Force_Menu_Autopilot")} {NamesOfSteeredForces()}", L.Str("NavalMove_Status_6b")));
        if (map.airStrikeVisible) WriteAircraft();
        if (map.forceVisible && Is(CellStatusType.Force))
            Tell(Line.Force, Sign("CommandPanelFilterForce"), Lines(OrdersOnTop(), LastSeen(), Explained(Click("Force_Tooltip_Details"))), "AMB_Map_Sea");
        if (map.airStrikeVisible) WriteBases();
        if (map.weatherVisible && GetTop() != null) WriteWeather();
        if (Is(CellStatusType.SeaPlaneSpot)) Tell(Line.SeaPlaneSpot, MapPicture("SeaplaneBaseHex Tooltip"), L.Str("Map_Legend_SeaPlaneSpot"));
        if ((IsOpenToMoves || isMissedMove) && !map.mapSelector.running) Tell(Line.Move, Sign("CommandPanelFilterForce"), L.Str("Map_Move_Drag"));

        bool Is(CellStatusType status) => cell.HasStatus(status);

        // While a target is chosen, a click does nothing else.
        string Click(string key) => map.mapSelector.running ? "" : L.Str(key);

        // It holds for all counters of the hex, so it is said once.
        string Explained(string text)
        {
            if (isExplained) return text;

            isExplained = true;
            return Lines(text, L.Str("Counter_Rightclick"));
        }

        void Tell(Line line, Picture? picture, string text, string? sound = null, int chance = 10)
        {
            if (text != "") tooltip.Add(picture, text, Colors.White, (int)line, sound, chance);
        }

        void WriteAircraft()
        {
            var counters = GetAll<MapPieceAirStrike>();
            var strikes = counters.Select(piece => piece.Get()).OfType<AirStrike>().ToList();
            if (strikes is [var strike, ..])
            {
                string title = L.Str(strike.IsJapanese() ? "AirStrike_Tooltip_JP" : "AirStrike_Tooltip_US");
                var own = strikes.Where(static flying => flying.side == GD.SidePlayedByHumanPlayerOnThisDevice());
                string missions = Lines([.. own.Select(SubWindowAirStrikeInfo.Status).Distinct()]);
                bool hasBombers = strikes.Exists(flying => flying.GetAll(unit => unit is StrategicBomber).count > 0);
                Tell(Line.AirStrike, MapPieceComponentStamp.GetSpriteForAirStrike(strike), Explained(Lines(title, missions, Click("AirStrike_Tooltip_Details"))),
                    hasBombers ? "AMB_Airplane_Fly_Over2" : "AMB_Airplane_Fly_Over1");
            }

            if (counters.Exists(piece => piece.GetLandingBox() != null))
                Tell(Line.Landing, Sign("AirOperationLandingButton"), Lines(L.Str("AirStrike_Tooltip_Landing"), Click("AirStrike_Tooltip_Details")));
        }

        void WriteWeather()
        {
            var type = GD.map.WeatherAtHex(hexNumber, false);
            string? sound = type switch { WeatherType.Rain => "AMB_Rain_Thunder", WeatherType.Storm => "AMB_Rain_Thunder_Heavy", _ => null };
            Tell(Line.Weather, MapPicture($"{type}"), SubWindowLocalWeather.LocalWeatherText(hexNumber), sound, chance: 100);
        }

        void WriteBases()
        {
            var line = Line.FirstBase;
            foreach (var airBase in GetAll<MapPieceFixedAirBase>().Take(2).Select(piece => piece.Get()!))
            {
                string text = Explained(airBase.DisplayName());
                if (airBase.side == GD.SidePlayedByHumanPlayerOnThisDevice()) text = Lines(text, Click("AirOp_Tooltip_MapShortcut"));
                bool isSeaPlaneBase = airBase.IsSeaPlaneBase();
                Tell(line++, AM.LoadResource<Picture>(PathData.PathToLandAirBase(isSeaPlaneBase ? "SeaPlane" : "AirfieldWhite")), text,
                    isSeaPlaneBase || airBase.IsPort() ? "AMB_Map_Harbor" : "SND_Aircraft_Landing");
            }
        }
    }

    /// <summary>Why no hex is marked for an own force, and where its autopilot takes it.</summary>
    string OrdersOnTop()
    {
        if (GetTop() is not MapPieceForce top || top.Get() is not { } force || !GD.IsFriendlyDisplay(force)) return "";

        string course = SubWindowForceInfo.Autopilot(force) is { Length: > 0 } when
            ? $"{L.Str("Force_Menu_Autopilot")} ({L.Str("Force_Menu_AutopilotHex")} {force.autopilotHexNumber}). {when}" : "";
        string orders = Lines(SubWindowForceInfo.WhyNotNow(force), course);
        return orders == "" ? "" : $"{RichText.Escape(force.TaskForceName())}: {orders}";
    }

    /// <summary>An enemy's counter stays where he was last seen, for hours.</summary>
    string LastSeen()
    {
        var hours = GetAll<MapPieceForce>().Select(static piece => piece.Get()).OfType<Force>().Where(static force => !GD.IsFriendlyDisplay(force))
            .Select(static force => force.lastKnownHexAbsoluteTurnPhase).Distinct().Order().Select(GameSequence.HourFromAbsoluteTurnPhase).ToList();
        return hours.Count == 0 ? "" : $"{L.Str("Force_PosiitonUpdatedAt")} {string.Join(", ", hours)}";
    }

    string NamesOfSteeredForces() => string.Join(" ", Force.ForcesInPlayForSide(GD.SidePlayedByHumanPlayerOnThisDevice())
        .Where(force => force.autopilotHexNumber == hexNumber).Select(force => force.airBase.DisplayName()));

    static Picture? MapPicture(string name) => AM.LoadResource<Picture>(PathData.PathToMap(name));

    /// <summary>A light one: the silhouettes on counters would vanish on the tooltip's dark ground.</summary>
    static Picture? Sign(string name) => AM.LoadResource<Picture>(PathData.PathToUI(name));

    static string Lines(params string[] lines) => string.Join("\n", lines.Where(static line => line != ""));
}
