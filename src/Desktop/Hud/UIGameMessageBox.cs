using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>Tells something, or asks for a yes or no, in front of all else.</summary>
public sealed class UIGameMessageBox : Component, IDraw
{
    public enum GameMessageBoxIconType
    {
        None,
        Warning,
        Error,
        Info,
    }

    const float Width = 640, Shade = 0.6f;

    public UIButtonValidate? _ValidateBtn;
    public UIButtonCancel? _CancelBtn;

    Node _TitleBg = null!, _Icon = null!;
    TextLabel _Title = null!, _Message = null!;
    Action? _OnValidateAction, _OnCancelAction;

    /// <summary>Puts together a box that dims all of its parent, hidden until it is needed.</summary>
    internal static void Furnish(UIGameMessageBox box)
    {
        box.Node.Fill().Active = false;
        box.Node.Add<FadeIn>();
        var card = new Node("Card", box.Node) { Size = new(Width, 0), Fit = Fit.Height };
        var content = card.Card("", isAsHighAsContent: true);
        box._TitleBg = card.Child("Head")!;
        box._Title = box._TitleBg.Find<TextLabel>()!;

        var line = new Node("Line", content) { Fit = Fit.Height };
        line.Add(new Row { Spacing = 20, Align = new(0, 0.5f) });
        box._Icon = line.Put(new Icon { Sign = IconSign.Exclamation }, 40, 40).Node;
        box._Message = line.Write("");
        box._Message.Node.Grow = 1;
        card.Answers("MessageBox_Ok", "MessageBox_Cancel");
    }

    /// <param name="onCancel">Null when there is nothing to choose: then only one button stays.</param>
    public void Show(string? title, string message, Action? onValidate, Action? onCancel, GameMessageBoxIconType icon)
    {
        // Whoever brought the buttons, they are the box's own.
        (_ValidateBtn ??= Node.Find<UIButtonValidate>())?.onPointerClick = OnDefaultValidate;
        (_CancelBtn ??= Node.Find<UIButtonCancel>())?.onPointerClick = OnDefaultCancel;

        _TitleBg.Active = title.IsNotNullOrEmpty();
        _Title.Text = title ?? "";
        _Message.Text = message;
        _Icon.Active = icon != GameMessageBoxIconType.None;
        _Icon.Get<Icon>()!.Colour = icon switch
        {
            GameMessageBoxIconType.Error => Theme.Alarm,
            GameMessageBoxIconType.Warning => Theme.Accent,
            _ => Theme.FaintInk,
        };
        _CancelBtn?.Show(onCancel != null);
        (_OnValidateAction, _OnCancelAction) = (onValidate, onCancel);
        Node.Active = true;
    }

    // It is gone before the action runs, which may open it again.

    public void OnDefaultValidate()
    {
        Node.Active = false;
        Callback.Run(_OnValidateAction);
    }

    public void OnDefaultCancel()
    {
        Node.Active = false;
        Callback.Run(_OnCancelAction);
    }

    /// <summary>Closes, if it still tells this.</summary>
    public void TakeBack(string message)
    {
        if (_Message.Text == message) Node.Active = false;
    }

    /// <summary>Presses its cancel button, or the only one that it has.</summary>
    public void OnEscape()
    {
        if (_OnCancelAction != null) _CancelBtn?.OnAction();
        else _ValidateBtn?.OnAction();
    }

    public void Draw(Painter painter) => painter.Fill(Node.Rect, Theme.Room with { W = Shade });

    /// <summary>Shows one of each kind, to see how they look.</summary>
    public void Test() => Show("Salut", "This is the first line.\nThis is the second.",
        () => Show("Cool !", "You have confirmed.", null, null, GameMessageBoxIconType.None),
        () => Show("Erf !", "You have cancelled.", null, null, GameMessageBoxIconType.Info),
        GameMessageBoxIconType.Warning);

    Theme Theme => Scene.Theme;
}
