using System.Globalization;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>An entry of the list of news. Its picture comes later, or never.</summary>
public sealed class RssItemViewData(RssItem item)
{
    public string title => item.title;
    public string link => item.link;
    public string imageAddress => item.image;
    public DateTimeOffset pubDate => item.pubDate;
    public Picture? image { get; set; }
}

/// <summary>The news that the game's publisher has announced, the newest first. It is downloaded once a run, when somebody first looks.</summary>
public sealed class FeedReaderGUI : Component
{
    const string lastItemPubDatePrefsKey = "Nexmoor.FeedReader.LastItemDate";

    const float RowHeight = 130;

    readonly List<RssItemViewData> items = [];
    RowList list = null!;

    static string PreferencesFile => PathUtil.Combine(PathUtil.MyDocuments(), PathData.GameFileDirName, "Preferences.json");

    /// <summary>In French, the store wants the language in words, too.</summary>
    public static string GetRssUrl(string feed, string language) => $"{feed}/?cc={language}{(language == "FR" ? "&l=french" : "")}";

    protected override void OnCreate()
    {
        Node.Add(new Backdrop());
        list = new Node("Items", Node).Fill(16, 16, 16, 16).Add(new RowList { RowHeight = RowHeight, Make = RssItemView.In, Fill = Fill });
    }

    void Fill(Node row, int index) => row.Get<RssItemView>()!.Init(items[index]);

    protected override async void OnShow()
    {
        if (items.Count > 0) return;

        var answer = await Web.Send("GET", GetRssUrl(Pages.Address("News"), L.LanguageCodeFromLocale()));
        if (Destroyed || items.Count > 0 || !answer.IsOk) return;

        try
        {
            OnFeedRead(new SteamRssReader(answer.Text));
        }
        catch (FormatException e)
        {
            LogUtil.LogMessage($"The news can't be read, none are shown: {e.Message}", LogType.Warning);
        }
    }

    void OnFeedRead(SteamRssReader reader)
    {
        if (reader.Items.Count == 0) return;

        items.AddRange(reader.Items.OrderByDescending(item => item.pubDate).Select(item => new RssItemViewData(item)));
        list.Count = items.Count;
        Picture? usual = null;
        foreach (var item in items)
        {
            if (item.imageAddress != "") LoadPicture(item);
            else item.image = usual ??= AM.LoadResourceFromBundle<Picture>(PathUtil.Combine(PathData.AssetBundlesDirectory, PathData.BackgroundsAssetBundleName), "Main_Menu_Background");
        }
        Remember(items[0].pubDate);
    }

    async void LoadPicture(RssItemViewData item)
    {
        var answer = await Web.Send("GET", item.imageAddress);
        if (Destroyed || !answer.IsOk) return;

        item.image = Picture.Load(answer.Body);
        list.Refresh();
    }

    static void Remember(DateTimeOffset newest)
    {
        var preferences = Preferences.Load(PreferencesFile);
        DateTimeOffset.TryParseExact(
            preferences.Get(lastItemPubDatePrefsKey, ""), SteamRssReader.DateFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out var last);
        if (newest > last) preferences.Set(lastItemPubDatePrefsKey, newest.ToString(SteamRssReader.DateFormat, CultureInfo.InvariantCulture));
    }
}

/// <summary>A row of the list of news, which opens its announcement.</summary>
public sealed class RssItemView : Component
{
    PictureView picture = null!;
    TextLabel title = null!, date = null!;
    RssItemViewData? item;

    internal static Node In(Node rows)
    {
        var row = new Node("News", rows);
        var view = row.Add<RssItemView>();
        var button = row.Add(new PushButton { Look = ButtonLook.Bare });
        row.Add(new Row { Padding = new(12, 8, 12, 8), Spacing = 20, Align = new(0, 0.5f) });
        view.picture = row.Put(new PictureView(), 196, 110);
        var texts = new Node("Texts", row) { Grow = 1, Fit = Fit.Height };
        texts.Add(new Column { Spacing = 6, Stretch = true });
        view.title = texts.Write("", 22);
        (view.title.Plain, view.title.MaxLines) = (true, 2);
        view.date = texts.Write("", 17);
        button.Clicked += () =>
        {
            if (view.item is { link: not "" } shown) view.Scene.Host.OpenLink(shown.link);
        };
        return row;
    }

    public void Init(RssItemViewData data)
    {
        item = data;
        title.Text = data.title;
        date.Text = data.pubDate.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
        date.Colour = Scene.Theme.FaintInk;
        picture.Picture = data.image;
    }
}
