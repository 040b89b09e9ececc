using System.Globalization;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>Leads from a hex's number in a text to the hex on the map.</summary>
public sealed class GoToHexLinkHandler : Component, IClick
{
    /// <summary>The whole line leads there: a number alone doesn't look like a way to the map.</summary>
    internal static string WayTo(int hex, bool isOfStrike = false) =>
        OnDark($"<link=\"{hex}\">{L.Str(isOfStrike ? "Log_Strike_Hex" : "Log_Intelligence_Hex", LogEvent.BuildGoToHexLink(hex))}</link>");

    /// <summary>The same by the name of a place.</summary>
    internal static string WayTo(int hex, string place) => $"<color={Stage.Scene.Theme.Accent.ToHex()}><b><link=\"{hex}\">{place}</link></b></color>";

    /// <summary>What the log says, in the colours of dark panels: its own are meant for paper.</summary>
    internal static string OnDark(string text) => text.Replace("<color=\"blue\">", $"<color={Stage.Scene.Theme.Accent.ToHex()}>");

    public void OnClick(PointerEvent e)
    {
        string? link = Node.Find<TextLabel>()?.LinkAt(e.Position);
        if (!int.TryParse(link, NumberStyles.None, CultureInfo.InvariantCulture, out int hex) || GD.map.HexWithNumber(hex) is not { } cell) return;

        GD.hud?.HideCurrentWindow();
        if (cell.view is { } view) CM.main?.CenterOn(view);
    }
}

/// <summary>Opens a page of the web, whichever link of its text is clicked.</summary>
public sealed class GoToURLHandler : Component, IClick
{
    public string URL = "";

    public void OnClick(PointerEvent e)
    {
        if (URL == "" || Node.Find<TextLabel>()?.LinkAt(e.Position) == null) return;

        UISounds.Press();
        Scene.Host.OpenLink(URL);
    }
}
