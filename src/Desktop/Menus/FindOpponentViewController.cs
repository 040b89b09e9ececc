using Zorvik.Engine;

namespace Zorvik;

/// <summary>Where an opponent is looked for: among all players, among those met on this device, or nowhere.</summary>
public enum FindOpponentCommandType
{
    Online,
    Device,
    Any,
}

/// <summary>Whom an online game is played against.</summary>
public sealed class FindOpponentViewController : SubWindowViewController
{
    const int ShortestSearch = 3;

    /// <summary>In seconds. Who still types wants another list.</summary>
    const float PauseBeforeSearch = 0.5f;

    List<(FindOpponentCommandType mode, PushButton button)> ways = [];
    TextLabel _Explanation = null!, _ErrorMessage = null!;
    TextField _InputSearch = null!;
    DropList _Dropdown = null!;
    PushButton _ButtonOK = null!;
    FindOpponentCommandType _Mode = FindOpponentCommandType.Any;
    List<Player> _Players = [];

    protected override void OnCreate()
    {
        var column = this.Dialogue("OnlineGame_FinOpponent", OnlineForms.Width);
        Node.Child("Head")!.AddCross(OnCancel);

        ways = column.Line(48).Modes(
        [
            (FindOpponentCommandType.Any, "OnlineGame_FinOpponent_Any"), (FindOpponentCommandType.Device, "OnlineGame_FinOpponent_Device"),
            (FindOpponentCommandType.Online, "OnlineGame_FinOpponent_ByName"),
        ], mode => SetMode(mode, playSound: true));
        _Explanation = column.Write("OnlineGame_FinOpponent_Any_Explanation");
        _Explanation.Colour = Scene.Theme.FaintInk;
        _InputSearch = column.Line().Put(new TextField());
        _InputSearch.Changed += _ => SearchSoon();
        _InputSearch.Entered += _ => SearchByName();
        _Dropdown = column.Line().Put(new DropList());
        _Dropdown.Changed += OnPlayerSelected;
        _ErrorMessage = column.Message();
        _ButtonOK = column.Line(48).Answer(Validate);
        GE.GetOrCreate<GameGameEvent>().onMultiPlayerDeActivated += DeActivate2P;
    }

    protected override void OnDestroy()
    {
        if (GE.TryGet<MultiPlayerGameEvent>(out var game)) game.onMultiPlayerDeActivated -= DeActivate2P;
        base.OnDestroy();
    }

    protected override void OnEnableView()
    {
        if (!hasBeenInitialized) ClearInputArea();
        UpdateView();
    }

    public void DeActivate2P() => Hide();

    public void SetMode(FindOpponentCommandType mode, bool playSound)
    {
        _Mode = mode;
        if (playSound) UISounds.Press();
        ClearInputArea();
        UpdateView();
    }

    /// <summary>Proposes somebody whom the player has met.</summary>
    public void Offer(Player opponent)
    {
        UD.AddPlayer(opponent);
        SetMode(FindOpponentCommandType.Device, playSound: false);
        _Dropdown.SetSilently(_Players.FindIndex(player => player.cloudID == opponent.cloudID));
        UpdateButton();
    }

    public override void UpdateView()
    {
        _Explanation.Text = L.Str(_Mode switch
        {
            FindOpponentCommandType.Online => "OnlineGame_FinOpponent_ByName_Explanation",
            FindOpponentCommandType.Device => "OnlineGame_FinOpponent_Device_Explanation",
            _ => "OnlineGame_FinOpponent_Any_Explanation",
        });
        foreach (var (mode, button) in ways) button.Look = mode == _Mode ? ButtonLook.Accent : ButtonLook.Plate;
        _InputSearch.Node.Parent!.Active = _Mode == FindOpponentCommandType.Online;
        _Dropdown.Node.Parent!.Active = _Mode != FindOpponentCommandType.Any;
        FillList();
        if (isVisible) Scene.Input.Focus = _Mode == FindOpponentCommandType.Online ? _InputSearch : _ButtonOK;
    }

    public void FillList()
    {
        if (_Mode == FindOpponentCommandType.Device) _Players = [.. UD.shared.playersByCloudID.Values];
        if (_Mode == FindOpponentCommandType.Any) _Players = [];
        _Dropdown.Options = _Players.ConvertAll(player => player.user.DisplayName());
        _Dropdown.SetSilently(0);
        UpdateButton();
    }

    public void ClearList()
    {
        _Dropdown.Options = [];
        UpdateButton();
    }

    public void ClearInputArea()
    {
        _ErrorMessage.Say("", isError: true);
        _Players = [];
        ClearList();
        ClearInputSearch();
    }

    public void ClearInputSearch() => _InputSearch.SetSilently("");

    void SearchSoon()
    {
        Cancel(nameof(SearchByName));
        Call(nameof(SearchByName), PauseBeforeSearch, SearchByName);
    }

    /// <summary>Asks for the players whose names begin so.</summary>
    public void SearchByName()
    {
        string text = _InputSearch.Value.Trim();
        if (_Mode != FindOpponentCommandType.Online || text.Length < ShortestSearch) return;

        Cancel(nameof(SearchByName));
        _Players = [];
        ClearList();
        _ErrorMessage.Say("", isError: true);
        UM.SearchCloudUsersByName(text, (users, type) =>
        {
            LogUtil.LogMessage("after search =" + type);

            // The player may have asked for somebody else meanwhile.
            if (_Mode != FindOpponentCommandType.Online || text != _InputSearch.Value.Trim()) return;

            if (type != UserManagerReturnType.OK)
            {
                _ErrorMessage.Say(UM.ErrorMessage(type), isError: true);
                return;
            }

            UISounds.Click();
            _Players = [.. users!.Where(user => user.cloudID != UD.GetOnlineUser().cloudID).Select(user => new Player { user = user })];
            FillList();

            // Only the player himself is called so.
            if (_Players.Count == 0) _ErrorMessage.Say(UM.ErrorMessage(UserManagerReturnType.USERSEARCH_EMPTY), isError: true);
        });
    }

    public void OnPlayerSelected(int index) => UpdateButton();

    void UpdateButton() => _ButtonOK.Enabled = MayValidate();

    public bool MayValidate() => _Mode == FindOpponentCommandType.Any || Chosen is { cloudID: not "" };

    Player? Chosen => _Dropdown.Options.Count > 0 ? _Players.ElementAtOrDefault(_Dropdown.Value) : null;

    public void Validate()
    {
        if (!MayValidate()) return;

        UISounds.Press();
        var game = GE.GetOrCreate<GameGameEvent>();
        if (_Mode == FindOpponentCommandType.Any) game.ResetSelectedOpponent();
        else game.SelectOpponent(Chosen);
        OnClose();
    }

    /// <summary>Who only wanted out would otherwise open a game for anybody.</summary>
    public override void OnCancel()
    {
        GE.GetOrCreate<MultiPlayerGameEvent>().ActivateMultiPlayer(false, PBEM: false);
        base.OnCancel();
    }

    public override bool AllowsKeyShortcuts() => false;
}
