using Zorvik.Engine;

namespace Zorvik;

/// <summary>The opponent of a game by e-mail: an address book, from which one is chosen.</summary>
public sealed class PBEMViewController : SubWindowViewController
{
    string? _SelectedPlayerEmail;
    Node _PlayerList = null!;
    TextField _InputEmail = null!, _InputName = null!;
    PushButton add = null!, _ButtonOK = null!;

    protected override void OnCreate()
    {
        var column = this.Dialogue("LoadSavedGames_2PGamesPBEM", OnlineForms.Width);
        Node.Child("Head")!.AddCross(Cancel);
        _PlayerList = new Node("Players", column) { Fit = Fit.Height };
        _PlayerList.Add(new Column { Spacing = 8, Stretch = true });
        _PlayerList.Add<ToggleGroup>();
        _InputEmail = column.Entry("LoginViewController_Email", 140).Put(new TextField());
        _InputName = column.Entry("LoginViewController_NickName", 140).Put(new TextField());
        _InputName.Entered += _ => AddPlayer();
        var foot = column.Line(48);
        add = foot.Answer(AddPlayer, "PBEMViewController_Add");
        _ButtonOK = foot.Answer(Validate);
    }

    protected override void OnEnableView()
    {
        UpdateView();
        SelectPlayer(null);
    }

    public override void UpdateView()
    {
        var players = UD.shared.playersByEmail.Values.OrderBy(player => player.name, StringComparer.Ordinal).ThenBy(player => player.email, StringComparer.Ordinal).ToList();
        var rows = _PlayerList.All<PlayerEntry>().ToList();
        while (rows.Count < players.Count) rows.Add(PM.Get<PlayerEntry>(_PlayerList)!);
        for (int i = 0; i < rows.Count; i++)
        {
            var row = rows[i];
            row.Show(i < players.Count);
            if (i >= players.Count) continue;

            row.Set(players[i]);
            row.onDeletePlayer = () => OnDeletePlayer(row.player!.email);
            row.onSelected = chosen => SelectPlayer(chosen ? row.player!.email : null);
            row.SetToggleGroup(_PlayerList.Get<ToggleGroup>()!);
        }
        _InputEmail.SetSilently("");
        _InputName.SetSilently("");
    }

    public void SelectPlayer(string? email)
    {
        _SelectedPlayerEmail = email;
        _ButtonOK.Show(email != null);
        add.Look = email == null ? ButtonLook.Accent : ButtonLook.Plate;
    }

    public void AddPlayer()
    {
        string email = _InputEmail.Value.Trim(), name = _InputName.Value.Trim();
        if (email == "" || name == "" || UD.shared.playersByEmail.ContainsKey(email)) return;

        UD.AddPlayer(new Player { user = new User { email = email, name = name } });
        UpdateView();
        foreach (var row in _PlayerList.All<PlayerEntry>().Where(row => row.player?.email == email)) row.Select();
    }

    public void OnDeletePlayer(string email) => GD.hud?.ShowMessage("", L.Str("OnlineGame_DeletePlayer"), () => OnValidateDeletePlayer(email), () => { });

    public void OnValidateDeletePlayer(string email)
    {
        UD.shared.DeletePlayer(email);
        if (_SelectedPlayerEmail == email) SelectPlayer(null);
        UpdateView();
    }

    public void Cancel()
    {
        SelectPlayer(null);
        var game = GE.GetOrCreate<MultiPlayerGameEvent>();
        game.ResetGameHeader();
        game.ActivateMultiPlayer(false, PBEM: true);
        OnCancel();
    }

    public void Validate()
    {
        var game = GE.GetOrCreate<MultiPlayerGameEvent>();
        if (game.selectedScenario is not { } scenario || UD.shared.GetPlayer(_SelectedPlayerEmail) is not { } opponent) return;

        UISounds.Press();
        game.SetGameHeader(GameHeader.BuildGameHeader(UD.ThisPlayer(GameType.PBEM), opponent, scenario, GameType.PBEM));
        game.ActivateMultiPlayer(true, PBEM: true);
        OnClose();
    }

    public override bool AllowsKeyShortcuts() => false;
}

/// <summary>An opponent in the address book.</summary>
public class PlayerEntry : Component
{
    const float Height = 44;

    ToggleButton toggle = null!;
    TextLabel _Email = null!;
    TextField _InputName = null!;
    Player? _Player;

    public Action? onDeletePlayer, onUpdatePlayer;
    public Action<bool>? onSelected;

    public Player? player => _Player;

    internal static void Furnish(PlayerEntry entry)
    {
        entry.Node.Size = new(0, Height);
        entry.Node.Add(new Row { Spacing = 12, Align = new(0, 0.5f) });
        entry.toggle = entry.Node.Put(new ToggleButton(), Height, Height);
        entry.toggle.Changed += chosen => entry.onSelected?.Invoke(chosen);
        entry._Email = entry.Node.Put(new TextLabel { Align = new(0, 0.5f), MaxLines = 1, Plain = true }, height: Height);
        entry._InputName = entry.Node.Put(new TextField(), 200, Height);
        entry._InputName.Ended += _ => entry.OnEditName();
        var delete = entry.Node.Put(new PushButton { Look = ButtonLook.Bare }, Height, Height);
        new Node("Cross", delete.Node).Fill(13, 13, 13, 13).Add(new Icon { Sign = IconSign.Cross });
        delete.Clicked += entry.DeletePlayer;
    }

    public void Set(Player player)
    {
        _Player = player;
        _Email.Text = player.email;
        _InputName.SetSilently(player.user.name);
    }

    public virtual void Show(bool state)
    {
        if (Node.Active != state) Node.Active = state;
    }

    public void SetToggleGroup(ToggleGroup group)
    {
        toggle.Group = group;
        toggle.SetSilently(false);
    }

    public void Select() => toggle.Value = true;

    public void OnEditName()
    {
        if (_Player == null || _InputName.Value == _Player.user.name) return;

        _Player.user.name = _InputName.Value;
        UD.UpdatePlayer(_Player);
        onUpdatePlayer?.Invoke();
    }

    public void DeletePlayer() => onDeletePlayer?.Invoke();
}
