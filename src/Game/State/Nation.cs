using System.Text;
using static Zorvik.CampaignMonth;
using static Zorvik.XmlExtensions;

namespace Zorvik;

/// <summary>A nation and the traits by which its forces differ from others.</summary>
public class Nation(SideType side = SideType.None, NationType nationType = NationType.Undefined)
{
    public NationType nationType { get; } = nationType;

    public SideType Side() => side;

    public static Nation BuildNation(NationType type) => type switch
    {
        NationType.Australia => new Nation_Australia(),
        NationType.CW => new Nation_CW(),
        NationType.Japan => new Nation_Japan(),
        NationType.Netherlands => new Nation_Netherlands(),
        NationType.NewZealand => new Nation_NewZealand(),
        NationType.USA => new Nation_US(),
        _ => new Nation(),
    };

    public string ToXML() => Written(WriteXML);

    public void WriteXML(StringBuilder xml) => xml.Append("<Nation ").Attribute("side", side).Append("></Nation>\n");

    /// <summary>The colour of the nation's task forces, and that of its carriers.</summary>
    public virtual Color BackgroundColor() => Colors.White;
    public virtual Color BackgroundColorCV() => BackgroundColor();

    public virtual bool HasWeakDamageControl() => false;
    public virtual int CVDamageControlModifier() => 0;
    public virtual bool HasWeakRadar() => false;
    public virtual int AirWarningModifier() => 0;
    public virtual int CoastWatcherModifier() => 0;
    public virtual bool HasWeakRadio() => false;
    public virtual bool HasNightAdvantage() => false;
    public virtual bool HasSurfaceRadarAdvantage() => false;
    public virtual bool HasSuperiorAA() => false;
    public virtual int MaximumCVPerTF() => 2;

    /// <summary>How many phases a strike from a carrier may stay aloft.</summary>
    public virtual int MaxRangeOfCarrierAttack() => 10;
    public virtual bool HasWeakASW() => false;
    public virtual bool HasDudTorpedoes() => false;
    public virtual bool HasLongLanceTorpedoes() => false;
    public virtual bool ExageratedClaims() => false;
    public virtual bool UseCVLAsEscort() => false;
    public virtual bool HasCarrierRangeAdvantage() => false;
    public virtual bool HasFragilePlanes() => false;
    public virtual bool UnloadTRSAtNight() => false;
    public virtual bool BombardAtNight() => false;

    /// <summary>A new fighter of the nation's standard type, to reason with.</summary>
    public virtual AirUnit Dummyfighter() => new Fighter();
    public virtual bool HasLowAmmoFighters() => false;
    public virtual bool HasPoorRepair() => false;
    public virtual bool MayServiceOnDeck() => false;
    public virtual bool UseCrashBarriers() => true;
    public virtual double ClearWeatherSearchModifier() => IsBefore("194207") ? 0.8 : 1;
    public virtual bool HasCAPVectoring() => false;
    public virtual int IFFRate() => 10;
    public virtual bool DoNotShowRedLSOFlagAtNight() => false;

    protected static int EnduranceOf(AirUnit unit)
    {
        unit.payLoad = unit.targetPayLoad = PayLoadType.AirUnitPayload_Fuel;
        return unit.MissionEndurance();
    }
}
