using System.Globalization;
using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>A small badge with a number, on a button behind which something waits.</summary>
public sealed class CommandPanelButtonNotification : Component, IDraw
{
    /// <summary>For numbers of three digits, the badge grows to both sides.</summary>
    const float Reserve = 16, Margin = 7;

    const float SignSize = 18;

    Vector4? colour;

    /// <summary>Tells what is counted, to the left of the number; null for nothing.</summary>
    public Picture? Sign
    {
        get;
        set
        {
            field = value;
            Node.Find<TextLabel>()!.Node.Fill(SignSize - Reserve, 0, -Reserve, 0);
        }
    }

    /// <summary>Puts the number into a round badge.</summary>
    internal static void Furnish(CommandPanelButtonNotification badge)
    {
        badge.Node.Dock(Vector2.One, new(28), new(10)).Free = true;
        new Node("Number", badge.Node).Fill(-Reserve, 0, -Reserve, 0).Add(new TextLabel { Size = 17, Bold = true, Align = new(0.5f), MaxLines = 1, Plain = true, Colour = Stage.Scene.Theme.Ink });
    }

    public void Set(int value) => SetText(value.ToString(CultureInfo.InvariantCulture));

    public void SetText(string text) => Node.Find<TextLabel>()?.Text = text;

    public void SetColor(Vector4 colour) => this.colour = colour;

    public void SetTextColor(Color color) => Node.Find<TextLabel>()?.Colour = color.ToVector();

    public void Draw(Painter painter)
    {
        float sign = Sign == null ? 0 : SignSize * Scene.Scale, margins = (Sign == null ? 2 * Margin : Margin) * Scene.Scale;
        float text = Node.Find<TextLabel>()!.Measure(float.PositiveInfinity).X + sign + margins;
        float missing = MathF.Max(0, text - Node.Rect.Width) / 2;
        var badge = Node.Rect.Inset(-missing, 0, -missing, 0).Sharp;
        painter.Fill(badge, colour ?? Scene.Theme.Alarm, Node.Rect.Height / 2);
        if (Sign != null) painter.Draw(Sign, new(badge.X + margins / 2, badge.Centre.Y - sign / 2, sign, sign));
    }
}

/// <summary>A button of a menu, which can say how much waits behind it.</summary>
public class UIMenuButtonBase : Component
{
    CommandPanelButtonNotification? _Notification;
    UIText? _Text;

    protected override void OnCreate() => initView();

    public virtual void UpdateView() => initView();

    public virtual void initView() => SetNotification(0);

    public void SetText(string text) => (_Text ??= Node.Find<UIText>())?.SetText(text);

    public void SetNotification(int count)
    {
        (_Notification ??= Node.Find<CommandPanelButtonNotification>())?.Set(count);
        ShowNotification(count > 0);
    }

    public void ShowNotification(bool state) => Node.Find<CommandPanelButtonNotification>()?.Show(state);
}

/// <summary>Another badge: a picture behind a number.</summary>
public sealed class UIMenuButtonBaseNotification : Component
{
    public TextLabel? _Count;
    public PictureView? _Background;

    public void Set(int count)
    {
        if (_Count == null || _Background == null) return;

        _Count.Text = count.ToString(CultureInfo.InvariantCulture);
        if (count >= 0) _Background.Show(count > 0);
    }
}
