using Zorvik.Engine;

namespace Zorvik;

/// <summary>The rule book.</summary>
public sealed class RulePageViewController : BaseViewController
{
    RuleMainPage book = null!;

    public RulePageViewController() => hideCommandPanel = true;

    /// <summary>What the doors of the book say: how many chapters are announced and not yet read.</summary>
    public static int NotificationValue => Rule.GlobalNotificationValue();

    protected override void OnCreate()
    {
        Node.Add(new ChartTable { HasLines = false });
        book = new Node("Book", Node).Fill().Add<RuleMainPage>();
    }

    static bool IsInGame => GE.GetOrCreate<RuntimeGameEvent>() is { gameBegan: true } or { gameEnded: true };

    public override void Show(bool state)
    {
        bool appears = state && !isVisible, endsLesson = GE.GetOrCreate<TutorialGameEvent>().isActive;
        base.Show(state);
        if (!appears) return;

        if (endsLesson) book.OpenAtRules();
        book.UpdateView();
    }

    /// <summary>Who has read what an example shows, reads on.</summary>
    public override bool ClosesSubWindowsOnPress => true;

    /// <summary>Here, Space turns the page.</summary>
    public override bool AllowsKeyShortcuts() => false;

    public override void OnEscape()
    {
        if (!IsInGame) UISounds.Press();
        Leave();
    }

    /// <summary>Back to the map or, if nobody plays, to the menu.</summary>
    public void Leave()
    {
        if (IsInGame) base.OnEscape();
        else GD.hud?.ShowWindow<MainMenuViewController>();
    }
}
