using System.Numerics;

namespace Zorvik;

public enum DeviceScreenType
{
    Tablet,
    Phone,
    Desktop,
}

public enum ScreenResolutionSize
{
    XS,
    S,
    M,
    L,
}

/// <summary>What kind of screen the program is shown on; the windows lay themselves out by it.</summary>
public static class ScreenUtil
{
    const float LargestPhoneInInches = 6.5f;

    static Vector2 Size => Stage.Scene.Host.Size;

    public static bool IsMobile() => SystemUtil.isOnMobileDevice;

    /// <summary>By the width that the player has chosen.</summary>
    public static ScreenResolutionSize ResolutionSize() => UD.shared.screenWidth switch
    {
        < 1000 => ScreenResolutionSize.XS,
        < 1900 => ScreenResolutionSize.S,
        <= 2600 => ScreenResolutionSize.M,
        _ => ScreenResolutionSize.L,
    };

    public static float ReferenceRatio() => 16 / 9f;

    public static float AspectRatio() => Size.X / Size.Y;

    public static bool IsUltraWideScreen() => AspectRatio() >= 3;

    public static bool IsWideScreen() => AspectRatio() >= 20 / 9f;

    public static bool IsNarrowScreen() => AspectRatio() <= 1.5f;

    public static DeviceScreenType GetDeviceType() =>
        IsMobile() ? GetDeviceType(Size, Stage.Scene.Host.DotsPerInch) : DeviceScreenType.Desktop;

    /// <summary>Whether a mobile device with such a screen is held like a phone or like a tablet.</summary>
    public static DeviceScreenType GetDeviceType(Vector2 pixels, float dotsPerInch)
    {
        // Written so that an unknown density, which makes no number of it, counts as a phone.
        if (!((pixels / dotsPerInch).Length() > LargestPhoneInInches)) return DeviceScreenType.Phone;

        int longer = (int)MathF.Max(pixels.X, pixels.Y), shorter = (int)MathF.Min(pixels.X, pixels.Y);
        return shorter > 0 && longer / shorter >= 2 ? DeviceScreenType.Phone : DeviceScreenType.Tablet;
    }

    /// <summary>How much larger counters are drawn, so that a finger can hit them.</summary>
    public static float MapPieceIncreaseRatio() => GetDeviceType() switch
    {
        DeviceScreenType.Phone => 1.33f,
        DeviceScreenType.Tablet => 1.1f,
        _ => 1,
    };

    public static FontAdapter.MobileSizeIncreaseType GetMobileSizeIncreaseType() =>
        GetDeviceType() == DeviceScreenType.Desktop ? FontAdapter.MobileSizeIncreaseType.None : FontAdapter.MobileSizeIncreaseType.S;
}
