using static Zorvik.CampaignMonth;
using static Zorvik.Constants;

namespace Zorvik;

public class Nation_Japan() : Nation(SideType.Japanese, NationType.Japan)
{
    public override Color BackgroundColor() => Colors.Red;
    public override Color BackgroundColorCV() => ImageUtil.bgLvl3JapeneseColor;
    public override bool HasWeakDamageControl() => true;
    public override bool HasWeakRadar() => true;
    public override bool HasWeakRadio() => true;
    public override bool HasNightAdvantage() => true;
    public override int MaximumCVPerTF() => 6;
    public override int MaxRangeOfCarrierAttack() => EnduranceOf(IsBefore("194309") ? new D3A() : new D4Y());
    public override bool HasWeakASW() => true;
    public override bool HasLongLanceTorpedoes() => true;
    public override bool ExageratedClaims() => true;
    public override bool HasCarrierRangeAdvantage() => true;
    public override bool HasFragilePlanes() => true;
    public override bool UnloadTRSAtNight() => true;
    public override bool BombardAtNight() => true;
    public override AirUnit Dummyfighter() => new A6M();
    public override bool HasLowAmmoFighters() => true;
    public override bool HasPoorRepair() => true;
    public override bool UseCrashBarriers() => false;
}

public class Nation_US() : Nation(SideType.US, NationType.USA)
{
    public override Color BackgroundColor() => ImageUtil.usTFColor;
    public override Color BackgroundColorCV() => ImageUtil.usCVColor;

    public override int CVDamageControlModifier()
    {
        if (IsUpTo("194205")) return -1;

        // Without the lessons of the Coral Sea and of Midway the damage-control parties are still green.
        bool lessonsMissed = GD.scenario.title == ScenarioTitle.OperationFS
            && GD.scenario.IsOptionPlayed(ScenarioOption_OperationFS_NoCoralSea)
            && !GD.scenario.IsOptionPlayed(ScenarioOption_OperationFS_Midway);
        return lessonsMissed ? -1 : 0;
    }

    public override int AirWarningModifier() => IsBefore("194301") ? 0 : 10;
    public override int CoastWatcherModifier() => IsBefore("194301") ? 0 : -10;
    public override bool HasSurfaceRadarAdvantage() => !IsBefore("194301");
    public override bool HasSuperiorAA() => true;
    public override int MaximumCVPerTF() => IsBefore("194309") ? 2 : 4;
    public override int MaxRangeOfCarrierAttack() => EnduranceOf(IsBefore("194309") ? new SBD() : new SB2C());
    public override bool HasDudTorpedoes() => true;
    public override bool UseCVLAsEscort() => true;
    public override AirUnit Dummyfighter() => new F4U();
    public override bool MayServiceOnDeck() => true;
    public override bool HasCAPVectoring() => true;
    public override int IFFRate() => IsBefore("194301") ? 10 : IsBefore("194401") ? 30 : 50;
}

public class Nation_CW(NationType nationType = NationType.CW) : Nation(SideType.US, nationType)
{
    public override Color BackgroundColor() => ImageUtil.cwShipColor;
    public override Color BackgroundColorCV() => ImageUtil.cwCVColor;
    public override int AirWarningModifier() => IsBefore("194301") ? 0 : 10;
    public override int CoastWatcherModifier() => IsBefore("194301") ? 0 : -10;
    public override bool HasSurfaceRadarAdvantage() => !IsBefore("194301");
    public override bool HasSuperiorAA() => true;
    public override int MaximumCVPerTF() => IsBefore("194309") ? 3 : 4;
    public override int MaxRangeOfCarrierAttack() => EnduranceOf(new Albacore());
    public override bool UseCVLAsEscort() => true;
    public override AirUnit Dummyfighter() => new SeaHurricane();
    public override double ClearWeatherSearchModifier() => 1;
    public override bool HasCAPVectoring() => true;
    public override int IFFRate() => IsBefore("194301") ? 30 : IsBefore("194401") ? 40 : 50;
    public override bool DoNotShowRedLSOFlagAtNight() => true;
}

// These three fight by the Commonwealth's rules.
public class Nation_Australia() : Nation_CW(NationType.Australia);
public class Nation_Netherlands() : Nation_CW(NationType.Netherlands);
public class Nation_NewZealand() : Nation_CW(NationType.NewZealand);
