using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>What is read: scripts, sizes, tags, links.</summary>
public sealed class TextPage : GalleryPage
{
    static readonly string[] scripts =
    [
        "The carrier Yorktown launches 17 dive bombers at 08:55, bearing 240°, range 155 nm.",
        "Le porte-avions est touché : incendie maîtrisé, vitesse réduite à 19 nœuds. ¿Señal recibida?",
        "Авианосец подвергся атаке: пожар на ангарной палубе, скорость упала до 19 узлов.",
        "航空母舰遭到俯冲轰炸机攻击，机库甲板起火，航速降至十九节。",
        "空母は急降下爆撃機の攻撃を受け、格納庫甲板で火災が発生した。",
    ];

    protected override void Build()
    {
        var all = Left.Section("Scripts and sizes");
        foreach (float size in (float[])[28, 20, 12])
            foreach (string line in scripts) all.Write(line, size);

        var rich = Right.Section("Tags and links");
        rich.Write("<b>Bold</b>, <i>italic</i>, <b><i>both</i></b>, <color=orange>orange</color>, <size=30>large</size>, <unknown>");
        rich.Write(RichText.Escape("Players' own words never act: <b>not bold</b>"));
        var report = rich.Write("08:55: dive bombers over hex <link=\"2417\">2417</link>. Read <link=\"https://example.org/\">how the day went on</link>.");
        report.Node.Add<LinkReader>();

        var lines = Right.Section("Lines");
        var narrow = lines.Write(scripts[0] + " " + scripts[1]);
        narrow.MaxLines = 2;
        foreach (float side in (float[])[0, 0.5f, 1])
            lines.Write("Morning report\nAll quiet", 17).Align = new(side, 1);
    }

    /// <summary>Shows where a link leads, and opens it if it leads to the web.</summary>
    sealed class LinkReader : Component, IClick
    {
        public void OnClick(PointerEvent e)
        {
            var label = Node.Get<TextLabel>()!;
            if (label.LinkAt(e.Position) is { } link && !Scene.Host.OpenLink(link)) label.Text += $"\nLook at {link}.";
        }
    }
}
