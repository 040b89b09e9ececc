using static Zorvik.Dated;

namespace Zorvik;

/// <summary>The historical submarine classes. Their boats have no names.</summary>
public abstract class SS : Submarine
{
    static readonly ShipSpec submarine = new() { Description = "Ships_SS", Hp = 1, Length = 2, MaxSpeed = 2 };

    protected static readonly ShipSpec USSubmarine =
        submarine with { Side = SideType.US, Nation = NationType.USA, ImageName = "USA_SS1_ship" };

    protected static readonly ShipSpec JapaneseSubmarine = submarine with { Nation = NationType.Japan, ImageName = "JAP_SS1_ship" };

    public override string Class() => "SS";
}

public class HeiGataC : SS
{
    static readonly ShipSpec spec = JapaneseSubmarine with { MaxSpeed = 3, TorpedoAmmo = 5 };

    protected override ShipSpec Spec => spec;
}

public class Junsen : SS
{
    static readonly ShipSpec spec = JapaneseSubmarine with { MaxSpeed = 3, TorpedoAmmo = 4 };

    protected override ShipSpec Spec => spec;
}

public class Kaichu : SS
{
    static readonly ShipSpec spec = JapaneseSubmarine with { TorpedoAmmo = 3, ImageName = "JAP_SS2_ship" };

    protected override ShipSpec Spec => spec;
}

public class Kaidai : SS
{
    static readonly ShipSpec spec = JapaneseSubmarine with { MaxSpeed = 3, TorpedoAmmo = 4, Coastal = true, ImageName = "JAP_SS1b_ship" };

    protected override ShipSpec Spec => spec;
}

public class Kaidai6 : SS
{
    static readonly ShipSpec spec = JapaneseSubmarine with { MaxSpeed = 3, TorpedoAmmo = 4, ImageName = "JAP_SS1b_ship" };

    protected override ShipSpec Spec => spec;
}

public class KiraiSen : SS
{
    static readonly ShipSpec spec = JapaneseSubmarine with { TorpedoAmmo = 3, Coastal = true, ImageName = "JAP_SS2_ship" };

    protected override ShipSpec Spec => spec;
}

public class KoGataA : SS
{
    static readonly ShipSpec spec = JapaneseSubmarine with { TorpedoAmmo = 5 };

    protected override ShipSpec Spec => spec;
}

public class OtsuGataB : SS
{
    static readonly ShipSpec spec = JapaneseSubmarine with { MaxSpeed = 3, TorpedoAmmo = 4 };

    protected override ShipSpec Spec => spec;
}

public class VickersL : SS
{
    static readonly ShipSpec spec = JapaneseSubmarine with { TorpedoAmmo = 3, Coastal = true, ImageName = "JAP_SS2_ship" };

    protected override ShipSpec Spec => spec;
}

public class Balao : SS
{
    static readonly ShipSpec spec = USSubmarine with { MaxSpeed = 3, TorpedoAmmo = 6, HasSurfaceRadar = From("1943") };

    protected override ShipSpec Spec => spec;
}

public class Cachalot : SS
{
    static readonly ShipSpec spec = USSubmarine with { TorpedoAmmo = 4 };

    protected override ShipSpec Spec => spec;
}

public class Dolphin : SS
{
    static readonly ShipSpec spec = USSubmarine with { TorpedoAmmo = 5 };

    protected override ShipSpec Spec => spec;
}

public class Gato : SS
{
    static readonly ShipSpec spec = USSubmarine with { MaxSpeed = 3, TorpedoAmmo = 6, HasSurfaceRadar = From("1943") };

    protected override ShipSpec Spec => spec;
}

public class Narwhal : SS
{
    static readonly ShipSpec spec = USSubmarine with { TorpedoAmmo = 3, Coastal = true, HasSurfaceRadar = From("1943") };

    protected override ShipSpec Spec => spec;
}

public class Perch : SS
{
    static readonly ShipSpec spec = USSubmarine with { TorpedoAmmo = 4, HasSurfaceRadar = From("1943") };

    protected override ShipSpec Spec => spec;
}

public class Porpoise : SS
{
    static readonly ShipSpec spec = USSubmarine with { TorpedoAmmo = 4 };

    protected override ShipSpec Spec => spec;
}

public class Salmon : SS
{
    static readonly ShipSpec spec = USSubmarine with { MaxSpeed = 3, TorpedoAmmo = 6, HasSurfaceRadar = From("1943") };

    protected override ShipSpec Spec => spec;
}

public class Sargo : SS
{
    static readonly ShipSpec spec = USSubmarine with { TorpedoAmmo = 6, HasSurfaceRadar = From("1943") };

    protected override ShipSpec Spec => spec;
}

public class SeaDragon : SS
{
    static readonly ShipSpec spec = USSubmarine with { TorpedoAmmo = 6, HasSurfaceRadar = From("1943") };

    protected override ShipSpec Spec => spec;
}

public class Shark : SS
{
    static readonly ShipSpec spec = USSubmarine with { TorpedoAmmo = 4 };

    protected override ShipSpec Spec => spec;
}

public class SType : SS
{
    static readonly ShipSpec spec = USSubmarine with { TorpedoAmmo = 3, Coastal = true, ImageName = "USA_SS2_ship" };

    protected override ShipSpec Spec => spec;
}

public class Tambor : SS
{
    static readonly ShipSpec spec = USSubmarine with { TorpedoAmmo = 6, HasSurfaceRadar = From("1943") };

    protected override ShipSpec Spec => spec;
}

public class KType : SS
{
    static readonly ShipSpec spec = USSubmarine with { Nation = NationType.CW, TorpedoAmmo = 4 };

    protected override ShipSpec Spec => spec;
}

public class TType : SS
{
    static readonly ShipSpec spec = USSubmarine with { Nation = NationType.CW, TorpedoAmmo = 4 };

    protected override ShipSpec Spec => spec;
}

public class O19 : SS
{
    static readonly ShipSpec spec = USSubmarine with { Nation = NationType.Netherlands, MaxSpeed = 3, TorpedoAmmo = 4 };

    protected override ShipSpec Spec => spec;
}
