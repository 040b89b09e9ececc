using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>What moves, fades and is cut out.</summary>
public sealed class EffectPage : GalleryPage
{
    readonly Picture porthole = Picture.Painted(256, 256, painter => painter.Fill(new(0, 0, 256, 256), Vector4.One, 128));

    protected override void Build()
    {
        ShowClip(Left.Section("Drawn clips"));
        ShowParticles(Left.Section("Smoke, fire and water"));
        ShowFading(Right.Section("Faded as one picture"));
        ShowMask(Right.Section("Cut out"));
    }

    protected override void OnDestroy() => porthole.Dispose();

    static void ShowClip(Node section)
    {
        var player = section.Line(220).Put(new ClipPlayer { Clip = new ScoutClip() }, height: 220);
        player.Play();
        section.Add(new ClipControls(player, section.Line()));
    }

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
        new Node("Sea", hole).Fill().Add(new ClipPlayer { Clip = new ScoutClip() }).Time = 9;
    }

    /// <summary>The buttons below a clip, its place and its time.</summary>
    sealed class ClipControls(ClipPlayer player, Node line) : Component
    {
        readonly PushButton play = line.Put(new PushButton(), 110);
        readonly PushButton stop = line.Put(new PushButton { Text = "Stop" }, 110);
        readonly ValueSlider place = line.Put(new ValueSlider(), height: 32);
        readonly TextLabel time = line.Put(new TextLabel { Align = new(1, 0.5f) }, 120, 32);

        protected override void OnCreate()
        {
            play.Clicked += () =>
            {
                if (player.IsPlaying) player.Pause();
                else player.Play();
            };
            stop.Clicked += player.Stop;
            place.Changed += share => player.Time = share * player.Clip!.Length;
        }

        protected override void OnFrame()
        {
            play.Text = player.IsPlaying ? "Pause" : "Play";
            place.SetSilently(player.Time / player.Clip!.Length);
            time.Text = $"{player.Time:00} / {player.Clip.Length:00} s";
        }
    }

    /// <summary>A scout flies out from its carrier, across and home.</summary>
    sealed class ScoutClip : Clip
    {
        static readonly Theme theme = new();
        static readonly Vector2[] way = [new(0.5f, 0.1f), new(0.25f, 0.85f), new(0.75f, 0.85f), new(0.5f, 0.1f)];

        public override float Length => 12;

        public override void Draw(Painter painter, Rect area, float time)
        {
            float unit = area.Height / 100;
            painter.Gradient(area, theme.Well, theme.Plate);
            painter.Fill(new(area.At(way[0]) - new Vector2(10, 3) * unit, new Vector2(20, 6) * unit), theme.FaintInk, 3 * unit);

            float leg = time / Length * 3;
            for (int i = 0; i < Math.Min(leg, 3); i++)
            {
                Vector2 from = area.At(way[i]), to = Vector2.Lerp(from, area.At(way[i + 1]), Math.Min(1, leg - i));
                painter.Line(from, to, theme.Accent, unit);
                if (leg - i <= 1) DrawPlane(painter, to, Vector2.Normalize(area.At(way[i + 1]) - from) * 4 * unit);
            }
        }

        static void DrawPlane(Painter painter, Vector2 place, Vector2 ahead)
        {
            var left = new Vector2(-ahead.Y, ahead.X);
            painter.Polygon([place + ahead, place - ahead + left, place - ahead - left], theme.Ink);
        }
    }
}
