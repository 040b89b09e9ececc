using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>What moves, fades and is cut out.</summary>
public sealed class EffectPage : GalleryPage
{
    readonly Picture porthole = Picture.Painted(256, 256, painter => painter.Fill(new(0, 0, 256, 256), Vector4.One, 128));

    protected override void Build()
    {
        Left.Section("A film").Put(new RuleVideoPlayer { Title = "AirSearch", SceneTitle = "ScenImg_Tuto1" }, height: 280).SetSubTtiles([new("Scouts fly from the two search boxes.", 1, 164)]);
        ShowParticles(Left.Section("Smoke, fire and water"));
        ShowFading(Right.Section("Faded as one picture"));
        ShowMask(Right.Section("Cut out"));
    }

    protected override void OnDestroy() => porthole.Dispose();

    void ShowParticles(Node section)
    {
        var sea = section.Line(160).Put(new Backdrop { Colour = Scene.Theme.Well }, height: 160).Node;
        var wreck = new Node("Wreck", sea) { AnchorMin = new(0.2f, 0.1f), AnchorMax = new(0.2f, 0.1f) };
        wreck.Add(new Particles
        {
            Lasting = true, Duration = 3, Count = 60, Life = 4, Direction = 80, Spread = 12, Speed = 44, Pull = new(24, 0), Size = 24, EndSize = 80,
            Colour = new(0.35f, 0.36f, 0.38f, 0.5f), EndColour = new(0.5f, 0.5f, 0.5f, 0),
        });
        wreck.Add(new Particles
        {
            IsLight = true, Lasting = true, Duration = 0.6f, Count = 14, Life = 0.6f, Spread = 25, Speed = 90, Size = 36, EndSize = 6,
            Colour = new(1, 0.55f, 0.15f, 0.7f), EndColour = new(0.8f, 0.1f, 0, 0),
        });
        var line = section.Line();
        line.Put(new PushButton { Text = "Drop a bomb" }, 200).Clicked += () => Splash(sea);
        line.Put(new PushButton { Text = "Launch a torpedo" }, 200).Clicked += () => Launch(sea);
    }

    /// <summary>The wake is still to be seen when the torpedo has gone.</summary>
    void Launch(Node sea)
    {
        const float Run = 2.5f, WakeLife = 1.6f;
        var torpedo = new Node("Torpedo", sea) { AnchorMin = new(0, 0.3f), AnchorMax = new(0, 0.3f), Size = new(28, 5) };
        var body = new Node("Body", torpedo).Fill();
        body.Add(new Backdrop { Colour = Scene.Theme.FaintInk, Radius = 2 });
        var wake = torpedo.Add(new Particles
        {
            Ground = sea, Duration = Run, Count = 150, Life = WakeLife, Speed = 8, Size = 6, EndSize = 18,
            Colour = new(0.85f, 0.93f, 1, 0.5f), EndColour = new(0.85f, 0.93f, 1, 0),
        });
        wake.Animate(0, 1, Run, share => torpedo.AnchorMin = torpedo.AnchorMax = new(share, 0.3f)).Then(() => body.Destroy());
        wake.Call("Over", Run + WakeLife, () => torpedo.Destroy());
    }

    void Splash(Node sea)
    {
        var place = new Vector2(0.4f + 0.5f * Random.Shared.NextSingle(), 0.1f);
        var splash = new Node("Splash", sea) { AnchorMin = place, AnchorMax = place };
        splash.Add(new Particles
        {
            Count = 60, Duration = 0.2f, Life = 1.4f, Spread = 14, Speed = 220, Pull = new(0, -220), Size = 8, EndSize = 22,
            Colour = new(0.85f, 0.93f, 1, 0.8f), EndColour = new(0.85f, 0.93f, 1, 0),
        });
        Call("Over", 2, () => splash.Destroy());
    }

    static void ShowFading(Node section)
    {
        var line = section.Line(120);
        var pile = new Node("Pile", line) { Size = new(320, 120), Alpha = 0.5f };
        for (int i = 0; i < 4; i++) new Node("Card", pile).Dock(new(0, 0.5f), new(110, 100), new(i * 65, 0)).Add(new Backdrop { Colour = section.Scene!.Theme.Plate, Shadow = 12 });
        section.Line(32).Put(new ValueSlider { Value = pile.Alpha }, height: 32).Changed += alpha => pile.Alpha = alpha;
    }

    void ShowMask(Node section)
    {
        var hole = new Node("Porthole", section.Line(200)) { Size = new(200) };
        hole.Add(new Mask { Picture = porthole });
        new Node("Sea", hole).Fill().Add(new Scenery(PathData.HistoryBundleName) { Title = "ScenImg_Tuto1" });
    }
}
