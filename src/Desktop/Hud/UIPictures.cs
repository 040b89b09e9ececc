using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>A picture that tells which side the player of this device leads.</summary>
public sealed class UISideImageSwitcher : Component
{
    public Picture? _USSprite, _JapSprite;
    public PictureView? _ImageToSwitch;

    protected override void OnShow() => (_ImageToSwitch ??= Node.Get<PictureView>())?.Picture =
        GD.SidePlayedByHumanPlayerOnThisDevice() == SideType.US ? _USSprite : _JapSprite;
}

/// <summary>The shadow of a window whose background is a picture: the same picture in black, a little aside.</summary>
public sealed class UIWindowShadow : Component
{
    public PictureView? _Background;

    /// <summary>How dark it is, from 0 to 1.</summary>
    public float shadowTransparency = 0.6f;

    /// <summary>How far aside, as a part of the background's size.</summary>
    public Vector2 shadowOffset = new(0.02f, -0.02f);

    PictureView? _ShadowImage;

    protected override void OnFirstFrame() => CreateShadow();

    public void CreateShadow()
    {
        if (_Background?.Node is not { } window) return;

        var place = new Node("Shadow", window.Parent)
        {
            Index = 0, Free = true, AnchorMin = window.AnchorMin, AnchorMax = window.AnchorMax, Pivot = window.Pivot, Size = window.Size, Offset = window.Offset,
        };
        _ShadowImage = new Node("Picture", place) { Angle = -180 }.Add(new PictureView { Picture = _Background.Picture, Slices = _Background.Slices });
        UpdateShadow();
    }

    public void UpdateShadow()
    {
        if (_ShadowImage == null)
        {
            CreateShadow();
            return;
        }

        _ShadowImage.Tint = new(0, 0, 0, shadowTransparency);
        (_ShadowImage.Node.AnchorMin, _ShadowImage.Node.AnchorMax) = (shadowOffset, Vector2.One + shadowOffset);
    }
}
