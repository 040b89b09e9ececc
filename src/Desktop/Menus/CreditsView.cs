using Zorvik.Engine;

namespace Zorvik;

public enum CreditMode
{
    Credits,
    Privacy,
}

/// <summary>Whose work is in the game, and what leaves the player's machine.</summary>
public sealed class CreditsView : Component
{
    TextLabel text = null!;
    PushButton credits = null!, privacy = null!;
    PushButton? newsButton;
    FeedReaderGUI? news;

    public CreditMode Mode { get; private set; }

    protected override void OnCreate()
    {
        Node.Add(new Column { Spacing = 16, Stretch = true });
        var tabs = Node.Line(52);
        credits = Add("CreditsView_Credits", OnCredits);
        privacy = Add("CreditsView_Privacy", OnPrivacy);
        if (Pages.Address("News") != "") newsButton = Add("CreditsView_News", OnNews);
        var room = new Node("Room", Node) { Size = new(0, 560) };
        var view = room.Add(new ScrollView { HasBar = true });
        view.Content.Add(new Column { Stretch = true });
        text = view.Content.Write("", 19);
        if (Pages.Address("News") != "")
        {
            news = new Node("News", room).Fill().Add<FeedReaderGUI>();
            news.Show(false);
        }

        PushButton Add(string key, Action action)
        {
            var button = tabs.Put(new PushButton { Text = key }, 180, 52);
            button.Node.Add(new UILocalizedText { key = key });
            button.Clicked += action;
            return button;
        }
    }

    protected override void OnShow() => SetMode(Mode);

    public void SetMode(CreditMode mode)
    {
        Mode = mode;
        news?.Show(false);
        UpdateView();
    }

    void UpdateView()
    {
        text.Text = L.Str($"CreditsView_{Mode}_Text");
        bool readsNews = news?.Node.Active == true;
        credits.Look = Look(!readsNews && Mode == CreditMode.Credits);
        privacy.Look = Look(!readsNews && Mode == CreditMode.Privacy);
        newsButton?.Look = Look(readsNews);
    }

    static ButtonLook Look(bool isChosen) => isChosen ? ButtonLook.Accent : ButtonLook.Plate;

    void OnCredits()
    {
        UISounds.Press();
        SetMode(CreditMode.Credits);
    }

    void OnPrivacy()
    {
        UISounds.Press();
        SetMode(CreditMode.Privacy);
    }

    void OnNews()
    {
        UISounds.Click();
        news?.Show(!news.Node.Active);
        UpdateView();
    }
}
