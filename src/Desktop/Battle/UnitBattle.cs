using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>A unit on the bench on which the fire of two rows is tried out.</summary>
public sealed class UnitBattle : Component
{
    TextLabel _LifePointsText = null!, _ShotCountText = null!, _NameText = null!;
    PictureView _UnitStamp = null!;

    public Picture? _StandardImage, _DeadImage;
    public string nameUnit = "";
    public int lifePoints = 1, minShootCount = 1, maxShootCount = 1;

    public int lifePointsMax { get; private set; }

    /// <summary>Whether it burns already, and gets no second fire.</summary>
    public bool damaged { get; set; }

    public int hitCount => lifePointsMax - lifePoints;

    internal BattlePlace Place => new(_UnitStamp.Node, new(0.5f));

    protected override void OnCreate()
    {
        lifePointsMax = lifePoints;
        Node.Add(new Column { Stretch = true });
        _UnitStamp = Node.Put(new PictureView { Picture = _StandardImage }, 0, 24);
        _UnitStamp.Node.Grow = 0;
        _UnitStamp.Node.Add<UIUnit>();
        _NameText = Node.Write(nameUnit, 15);
        var line = Node.Line(28);
        _LifePointsText = line.Put(new TextLabel { Size = 14, Bold = true }, height: 28);
        _ShotCountText = line.Put(new TextLabel { Size = 14, Align = new(1, 1), Text = $"{minShootCount}-{maxShootCount}" }, height: 28);
        UpdateLifePoints();
    }

    public void Hit(int amount)
    {
        lifePoints = Math.Max(0, lifePoints - amount);
        UpdateLifePoints();
        if (lifePoints < lifePointsMax) SetDamaged();
        if (lifePoints == 0) SetDead();
    }

    public void SetDamaged()
    {
        if (!damaged) Node.FindUp<UnitBattleBench>()?.Burn(this);
    }

    public void SetDead() => _UnitStamp.Picture = _DeadImage;

    void UpdateLifePoints() => _LifePointsText.Text = $"{lifePoints}";
}

/// <summary>Lights up the picture that the pointer is on.</summary>
public sealed class UIUnit : Component, IEnter, ILeave
{
    const float Seconds = 0.4f, Dimmed = 0.75f;

    Tween? fade;

    protected override void OnCreate() => Tint(Dimmed);

    public void OnEnter(PointerEvent e) => FadeTo(1);

    public void OnLeave(PointerEvent e) => FadeTo(Dimmed);

    void FadeTo(float end)
    {
        fade?.Kill();
        fade = Animate(Node.Get<PictureView>()!.Tint.X, end, Seconds, Tint);
    }

    void Tint(float light) => Node.Get<PictureView>()!.Tint = new(light, light, light, 1);
}
