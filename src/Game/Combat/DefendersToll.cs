using System.Globalization;
using System.Text;
using System.Xml;

namespace Zorvik;

/// <summary>Aircraft that are lost, and those that can't attack any more.</summary>
public readonly record struct Losses(int ShotDown, int DrivenOff)
{
    /// <summary>Who was driven off first and shot down later counts only as shot down.</summary>
    public static Losses operator -(Losses now, Losses before) =>
        new(now.ShotDown - before.ShotDown, Math.Max(0, now.DrivenOff - before.DrivenOff));
}

/// <summary>What a strike has lost on its way in, to fighters and to guns.</summary>
public readonly record struct DefendersToll(Losses Fighters, Losses Guns)
{
    /// <summary>Nothing for nobody.</summary>
    public void Write(StringBuilder xml, string name)
    {
        if (this != default) xml.Attribute(name, string.Create(CultureInfo.InvariantCulture, $"{Fighters.ShotDown},{Fighters.DrivenOff},{Guns.ShotDown},{Guns.DrivenOff}"));
    }

    public static DefendersToll Read(XmlNode element, string name)
    {
        int[] numbers = Array.ConvertAll(element.Text(name).Split(','), static number => number.ToInt());
        return numbers is [var shotDown, var drivenOff, var hit, var damaged] ? new(new(shotDown, drivenOff), new(hit, damaged)) : default;
    }
}
