using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>A text below a film.</summary>
/// <param name="timeStart">In seconds from the start, as the end, at which it is gone already.</param>
public sealed record RuleSubTitle(string text = "", double timeStart = 0, double timeEnd = -1);

/// <summary>Shows a film with its subtitles, and lets the reader go to any moment of it.</summary>
public sealed class RuleVideoPlayer : Component
{
    /// <summary>In design units: two lines of subtitles, and the controls, which are as wide as the film in a usual window.</summary>
    const float SubTitleHeight = 84, ControlsHeight = 52, ControlsWidth = 1240;

    Film film = null!;
    PushButton play = null!;
    TextLabel _Time = null!, _SubTitleText = null!;
    ValueSlider slider = null!;
    bool _ChangingTimeSlider;
    List<RuleSubTitle> _SubTitles = [];
    RuleSubTitle? _CurrentSubTitle;

    /// <summary>The film's folder among the assets.</summary>
    public required string Title { get; init; }

    /// <summary>The name of the scene that is seen in place of the film where that is missing.</summary>
    public required string SceneTitle { get; init; }

    protected override void OnCreate()
    {
        Node.Add(new Column { Spacing = 12, Stretch = true });
        var screen = new Node("Screen", new Node("Picture", Node) { Grow = 1 }).Fill();
        screen.Add(new KeepAspect { Ratio = 16 / 9f });
        screen.Add(new Backdrop());
        film = new Node("Film", screen).Fill(2, 2, 2, 2).Add(new Film { Folder = PathUtil.Combine(PathData.AssetBundlesDirectory, "Films", Title) });
        if (!film.HasPictures) new Node("Scene", screen).Fill(2, 2, 2, 2).Add(new Scenery(PathData.HistoryBundleName) { Title = SceneTitle });
        var subTitle = new Node("Subtitle", Node) { Size = new(0, SubTitleHeight) };
        subTitle.Add(new Row { Align = new(0.5f) });
        _SubTitleText = new Node("Text", subTitle) { Fit = Fit.Both }.Add(new TextLabel { Size = 28, Face = Scene.Theme.TitleFace, Align = new(0.5f), IsCaption = true });

        var foot = new Node("Foot", Node) { Size = new(0, ControlsHeight) };
        foot.Add(new Row { Align = new(0.5f) });
        var controls = new Node("Controls", foot) { Size = new(0, ControlsHeight), Fit = Fit.Width, MaxWidth = ControlsWidth };
        controls.Add(new Row { Spacing = 16, Align = new(0, 0.5f) });
        play = controls.Put(new PushButton(), 150); // On the page, the brass one turns it.
        play.Clicked += Play;
        var stop = controls.Put(new PushButton { Text = "RuleVideoPlayer_Stop" }, 120);
        stop.Node.Add(new UILocalizedText { key = stop.Text });
        stop.Clicked += Stop;
        slider = controls.Put(new ValueSlider { Least = 0, Most = 1 });
        slider.Changed += _ => OnSliderValueChanged();
        _Time = controls.Put(new TextLabel { Align = new(1, 0.5f), Plain = true }, 140);
        ShowState();
        UpdateTimeTextValue();
        Write("");
    }

    protected override void OnShow()
    {
        film.Ended += EndOfVideo;
        _ChangingTimeSlider = false;
    }

    protected override void OnHide() => film.Ended -= EndOfVideo;

    protected override void OnFrame()
    {
        if (film.IsPlaying && !_ChangingTimeSlider)
        {
            UpdateTimeTextValue();
            UpdateSubTitle();
            UpdateSliderValue();
        }
        else _ChangingTimeSlider = false;
    }

    /// <summary>The film lasts as long as its subtitles.</summary>
    public void SetSubTtiles(List<RuleSubTitle> subTitles)
    {
        _SubTitles = subTitles;
        film.Length = (float)subTitles.Max(static subTitle => subTitle.timeEnd);
        UpdateTimeTextValue();
    }

    public void Play()
    {
        UISounds.Click();
        if (film.IsPlaying) film.Pause();
        else film.Play();
        ShowState();
    }

    public void Stop()
    {
        UISounds.Click();
        film.Stop();
        ShowState();
        UpdateTimeTextValue();
        UpdateSliderValue();
        Write("");
    }

    void EndOfVideo(Film ended)
    {
        UISounds.Click();
        ShowState();
    }

    void ShowState() => play.Text = L.Str(film.IsPlaying ? "RuleVideoPlayer_Pause" : "RuleVideoPlayer_Play");

    public void OnSliderValueChanged()
    {
        _ChangingTimeSlider = true;
        film.Time = slider.Value * film.Length;
        UpdateTimeTextValue();
        UpdateSubTitle(); // Also of a film that stands still, as its picture is another one.
    }

    public void UpdateTimeTextValue() => _Time.Text = $"{ConvertUtil.TimeToString(film.Time)} / {ConvertUtil.TimeToString(film.Length)}";

    public void UpdateSliderValue() => slider.SetSilently(film.Length > 0 ? film.Time / film.Length : 0);

    public void UpdateSubTitle()
    {
        var now = _SubTitles.Find(subTitle => film.Time >= subTitle.timeStart && film.Time < subTitle.timeEnd);
        if (now == _CurrentSubTitle) return;

        _CurrentSubTitle = now;
        Write(now?.text ?? "");
    }

    void Write(string text)
    {
        if (text == "") _CurrentSubTitle = null;
        _SubTitleText.Text = text;
    }
}
