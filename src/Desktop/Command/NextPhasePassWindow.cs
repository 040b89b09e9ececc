using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>How many hours pass at once. Each button starts them.</summary>
public sealed class NextPhasePassWindow : SubWindowViewController
{
    static readonly int[] hours = [1, 2, 3, 6, 12];

    Node warning = null!;
    TextLabel hint = null!;

    protected override void OnCreate()
    {
        var column = this.Dialogue("NextPhasePassWindow", 0);
        Node.Child("Head")!.AddCross(OnCancel);
        warning = column.Line();
        warning.Fit = Fit.Height;
        var sign = warning.Put(Signs.Of("MapPieceComponentWarning"), 26, 26);
        var idle = new Node("Text", warning) { Grow = 1, Fit = Fit.Height }.Add(new TextLabel { Plain = true });
        (sign.Tint, idle.Colour) = (Scene.Theme.Accent, Scene.Theme.Accent);
        var line = column.Line(104);
        foreach (int hour in hours) line.Put(new PushButton(), height: 104).Node.Add(new NextPhasePassWindowButton { HourPass = hour });
        hint = column.Write("", 17);
        (hint.Colour, hint.Plain) = (Scene.Theme.FaintInk, true);
    }

    protected override void OnEnableView()
    {
        float margin = ScreenUtil.GetDeviceType() == DeviceScreenType.Phone ? 0.2f : 0.3f;
        (Node.AnchorMin, Node.AnchorMax) = (new(margin, 0.5f), new(1 - margin, 0.5f));
        UpdateView();
    }

    public override void UpdateView()
    {
        warning.Find<TextLabel>()!.Text = L.Str("NextPhasePassWindow_Idle", ForcesWithoutGoal);
        warning.Active = ForcesWithoutGoal > 0;
        hint.Text = L.Str("NextPhasePassWindow_Hint", GD.GameSequence().HourOfFirstLight());
    }

    /// <summary>They wait for the player's hand, which doesn't move them while time passes.</summary>
    static int ForcesWithoutGoal => GD.GetNonSubmarineForces().Count(static force => force.StaysWhileTimePasses);
}

/// <summary>Lets so many hours pass.</summary>
public sealed class NextPhasePassWindowButton : Component
{
    public int HourPass { get; init; }

    protected override void OnCreate()
    {
        var button = Node.Get<PushButton>()!;
        button.Clicked += OnAction;
        Node.Add(new Column { Align = new(0.5f) });
        new Node("Hours", Node) { Fit = Fit.Both }.Add(new TextLabel { Text = $"{HourPass}", Size = 34, Face = Scene.Theme.TitleFace, Plain = true });
        new Node("Unit", Node) { Fit = Fit.Both }.Add(new TextLabel { Text = "NextPhasePassWindowButton", Size = 17 });
    }

    public void OnAction()
    {
        if (!GD.ReadOnlyMode()) GD.hud?.GoToNextPhase(HourPass);
    }
}
