using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>A page that shows how texts look: every script, size and tag.</summary>
public sealed class TypeSpecimen : Component, IDraw
{
    static readonly string[] scripts =
    [
        "The carrier Yorktown launches 17 dive bombers at 08:55, bearing 240°, range 155 nm.",
        "Le porte-avions est touché : incendie maîtrisé, vitesse réduite à 19 nœuds. ¿Señal recibida? Sì, perché no.",
        "Авианосец подвергся атаке: пожар на ангарной палубе, скорость упала до 19 узлов.",
        "航空母舰遭到俯冲轰炸机攻击，机库甲板起火，航速降至十九节。",
        "空母は急降下爆撃機の攻撃を受け、格納庫甲板で火災が発生した。",
    ];

    static readonly Vector4 ink = new(0.92f, 0.94f, 0.96f, 1);

    public void Draw(Painter painter)
    {
        float scale = Scene.Scale, margin = 40 * scale;
        var page = Node.Rect;
        painter.Gradient(page, new(0.03f, 0.08f, 0.14f, 1), new(0.08f, 0.17f, 0.26f, 1));

        float y = page.Top - margin;
        Write(new("Quorvane", new(Typefaces.Text, 48, scale) { Bold = true }));
        foreach (float size in (ReadOnlySpan<float>)[12, 16, 24])
            foreach (string line in scripts)
                Write(new(line, new(Typefaces.Text, size, size == 12 ? 1 : scale), page.Width - 2 * margin));
        Write(new("<b>Bold</b>, <i>italic</i>, <b><i>both</i></b>, <color=orange>orange</color>, <size=30>large</size>, <link=\"https://example.org\">a link</link>, <unknown>",
            new(Typefaces.Text, 20, scale), page.Width - 2 * margin));

        void Write(TextBlock text)
        {
            y -= text.Size.Y;
            painter.Write(text, new(page.X + margin, y), ink);
            y -= 6 * scale;
        }
    }
}
