using System.Globalization;
using System.Text;
using System.Xml;

namespace Zorvik;

/// <summary>Air units that are lost, and those that can't attack any more.</summary>
public readonly record struct Losses(int Destroyed, int DrivenOff);

/// <summary>What a strike has lost to fighters and to guns.</summary>
public readonly record struct DefendersToll(Losses Fighters, Losses Guns)
{
    /// <param name="hits">Whether guns did it, for each unit that was hit.</param>
    internal static DefendersToll Of(Dictionary<AirUnit, bool> hits, Func<AirUnit, AirUnitDamageStatus> harm)
    {
        return new(By(guns: false), By(guns: true));

        Losses By(bool guns)
        {
            var harms = hits.Where(hit => hit.Value == guns).Select(hit => harm(hit.Key)).ToList();
            int destroyed = harms.Count(static harm => harm == AirUnitDamageStatus.Destroyed);
            return new(destroyed, harms.Count(static harm => harm != AirUnitDamageStatus.None) - destroyed);
        }
    }

    /// <summary>Nothing for nobody.</summary>
    public void Write(StringBuilder xml, string name)
    {
        if (this != default) xml.Attribute(name, string.Create(CultureInfo.InvariantCulture, $"{Fighters.Destroyed},{Fighters.DrivenOff},{Guns.Destroyed},{Guns.DrivenOff}"));
    }

    public static DefendersToll Read(XmlNode element, string name)
    {
        int[] numbers = Array.ConvertAll(element.Text(name).Split(','), static number => number.ToInt());
        return numbers is [var destroyed, var drivenOff, var hit, var damaged] ? new(new(destroyed, drivenOff), new(hit, damaged)) : default;
    }
}
