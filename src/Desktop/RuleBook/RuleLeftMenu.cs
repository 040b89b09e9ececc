using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>Beside a page: the way back to the chapters, how far the reader is, and the next page.</summary>
public sealed class RuleLeftMenu : Component
{
    PushButton back = null!, next = null!;
    TextLabel pageNumber = null!;
    PageMarks marks = null!;

    public required RuleMainPage Book { get; init; }

    protected override void OnCreate()
    {
        Node.Add(new Backdrop { Radius = 0 });
        Node.Add(new Column { Padding = new(9, 16, 9, 16), Spacing = 14, Stretch = true });
        Add("RuleLeftMenu_Home", "CommandPanelRules", 96, Book.CloseRuleSection);
        pageNumber = Node.Write("", 26);
        (pageNumber.Face, pageNumber.Align) = (Typefaces.Title, new(0.5f, 1));
        marks = new Node("Marks", Node) { Size = new(0, 8) }.Add<PageMarks>();
        new Node("Gap", Node) { Grow = 1 };
        back = Add("RuleLeftMenu_Back", "RuleLeftMenu_Back", 96, Book.GoToPreviousPage, ButtonLook.Plate);
        next = Add("RuleLeftMenu_Next", "RuleLeftMenu_Next", 110, Book.GoNextPage, ButtonLook.Accent);
    }

    PushButton Add(string text, string sign, float height, Action action, ButtonLook look = ButtonLook.Bare)
    {
        var button = new Node(text, Node) { Size = new(0, height) }.Add(new PushButton { Look = look });
        new Node("Sign", button.Node).Dock(new(0.5f, 1), new(44), new(0, -12)).Add(Signs.Of(sign));
        var word = DockWord(new Node("Word", button.Node), isAlone: false).Add(new TextLabel { Text = text, Size = 17, Align = new(0.5f), MaxLines = 1 });
        word.Node.Add(new UILocalizedText { key = text });
        button.Clicked += action;
        return button;
    }

    /// <summary>In the middle of its button, or below a sign.</summary>
    static Node DockWord(Node word, bool isAlone) => word.Dock(new(0.5f, isAlone ? 0.5f : 0), new(104, 28), new(0, isAlone ? 0 : 8));

    public void UpdateView(Rule rule)
    {
        int page = rule.currentPageNumber, pages = rule.scenes.Count;
        pageNumber.Text = $"{page + 1} / {pages}";
        (marks.Pages, marks.Page) = (pages, page);
        next.Look = page == pages - 1 ? ButtonLook.Plate : ButtonLook.Accent;
        back.Show(page > 0);

        // After the last page, the button closes the chapter, and says so.
        bool leadsToAPage = page < pages - 1;
        next.Node.Find<PictureView>()!.Node.Active = leadsToAPage;
        var word = DockWord(next.Node.Child("Word")!, isAlone: !leadsToAPage);
        var text = word.Get<UILocalizedText>()!;
        text.key = leadsToAPage ? next.Node.Name : "RuleLeftMenu_Home";
        word.Get<TextLabel>()!.Text = L.Str(text.key);
    }
}

/// <summary>A mark for each page of the chapter; that of the open one is filled.</summary>
sealed class PageMarks : Component, IDraw
{
    const float Widest = 12, Gap = 2;

    public int Pages { get; set; }
    public int Page { get; set; }

    public void Draw(Painter painter)
    {
        if (Pages == 0) return;

        var room = Node.Rect;
        float gap = Gap * Scene.Scale, width = MathF.Min(Widest * Scene.Scale, room.Width / Pages - gap), x = room.Centre.X - Pages * (width + gap) / 2;
        for (int page = 0; page < Pages; page++, x += width + gap)
        {
            var mark = new Rect(x, room.Y, width, room.Height).Sharp;
            if (page == Page) painter.Fill(mark, Scene.Theme.Accent);
            else painter.Frame(mark, Scene.Theme.Edge, MathF.Max(1, MathF.Round(Scene.Scale)));
        }
    }
}

/// <summary>A chapter in the list, with its sign and how many pages wait.</summary>
public sealed class RuleSectionButton : Component
{
    public const float Height = 268;

    /// <summary>The lower part of a card. Above it stands the sign.</summary>
    const float WordsHeight = 104;

    PushButton button = null!;
    PictureView sign = null!;
    TextLabel title = null!, pages = null!;
    CommandPanelButtonNotification badge = null!;

    internal static void Furnish(RuleSectionButton section)
    {
        var card = section.Node;
        section.button = card.Add(new PushButton());
        new Node("Ground", card) { PassPointer = true }.Fill(2, WordsHeight, 2, 2).Add<CardGround>();
        section.sign = new Node("Sign", card).Dock(new(0.5f, 1), new(112), new(0, -30)).Add(new PictureView { IsSign = true });
        section.title = new Node("Title", card).Fill(18, 36, 4, Height - WordsHeight).Add(new TextLabel { Size = 24, Face = Typefaces.Title, Align = new(0, 0), MaxLines = 2 });
        section.pages = new Node("Pages", card).Dock(new(0, 0), new(300, 26), new(18, 10)).Add(new TextLabel { Size = 18, Align = new(0, 0.5f) });
        section.badge = PM.Get<CommandPanelButtonNotification>(card)!;
        section.badge.Node.Offset = new(-14);
    }

    public void Set(Rule rule, Action<RuleType> open)
    {
        int count = rule.scenes.Count;
        bool isNew = rule.NotificationValue() > 0;
        sign.Picture = AM.LoadResource<Picture>(rule.imgName.Contains('/') ? rule.imgName : PathData.PathToUI(rule.imgName));
        title.Text = rule.DisplayName();
        pages.Text = L.Str(isNew ? "RuleSectionButton_NewPages" : "RuleSectionButton_Pages", count);
        badge.Set(count);
        badge.Show(isNew);
        button.Clicked += () => open(rule.name);

        // Who looks for something sees at a glance where it stands.
        var titles = rule.scenes.Select((page, index) => $"{index + 1}  {L.Str($"RulePage_{page}_Title")}");
        Node.Add(new UITooltipComponent { position = TooltipManagerEntity.PositionType.Down }).Add(null, string.Join("\n", titles), Colors.White);
    }
}

/// <summary>A lamp behind the sign of a chapter.</summary>
sealed class CardGround : Component, IDraw
{
    static readonly Vector4 light = new(0.24f, 0.4f, 0.5f, 0.55f);

    public void Draw(Painter painter)
    {
        var area = Node.Rect.Sharp;
        painter.Fill(area, Scene.Theme.Panel);
        painter.Spot(area, light);
        painter.Fill(area with { Height = MathF.Max(1, MathF.Round(Scene.Scale)) }, Scene.Theme.Edge);
    }
}

/// <summary>Tells on a tab how many of its chapters are announced and not yet read.</summary>
public sealed class RuleBottomMenuButton : UIMenuButtonBase
{
    public required RuleModeType mode { get; init; }

    protected override void OnCreate()
    {
        // Beside the name, where it covers no other tab.
        Node.Get<Row>()!.Spacing = 12;
        var badge = PM.Get<CommandPanelButtonNotification>(Node)!.Node;
        (badge.Free, badge.Size) = (false, new(70, 28));
        base.OnCreate();
    }

    /// <summary>With a word, since the chapters' own badges count pages.</summary>
    public void UpdateNotification()
    {
        int chapters = Rule.NotificationValue(mode);
        SetNotification(chapters);
        Node.Find<CommandPanelButtonNotification>()!.SetText(L.Str("RuleBottomMenuButton_New", chapters));
    }
}

/// <summary>Leads from the chapters to the lessons, for those who would rather play than read.</summary>
sealed class LessonsCard : Component
{
    PushButton button = null!;

    public event Action Clicked { add => button.Clicked += value; remove => button.Clicked -= value; }

    protected override void OnCreate()
    {
        button = Node.Add(new PushButton());
        var picture = new Node("Picture", Node) { PassPointer = true }.Fill(2, 2, 2, 2);
        picture.Add(new Scenery(PathData.HistoryBundleName) { Title = "ScenImg_Tuto2", Look = new(Vector4.One, Middle: new(0.5f, 0.75f)) });
        new Node("Dusk", picture).Fill().Add(new Dusk { Share = 0.8f });
        var words = new Node("Words", picture).Fill(26, 20, 110, 0);
        words.Add(new Column { Spacing = 4, Align = new(0, 0), Stretch = true });
        Write("RuleMainPage_Lessons", 30).Face = Typefaces.Title;
        Write("RuleMainPage_Lessons_Text", 19);
        new Node("Arrow", picture).Dock(new(1, 0), new(44), new(-30, 30)).Add(Signs.Of("RuleLeftMenu_Next")).Tint = Scene.Theme.Accent;

        TextLabel Write(string key, float size)
        {
            var label = words.Write(key, size);
            label.Node.Add(new UILocalizedText { key = key });
            return label;
        }
    }
}
