using static Zorvik.Constants;

namespace Zorvik;

public partial class Force
{
    public void DamageToShip(int damagePoints, Ship ship) => ship.GetDamage(damagePoints);

    /// <summary>Damage that counts at the end of the battle round.</summary>
    public void TempDamageToShip(int damagePoints, Ship ship) => ship.GetTempDamage(damagePoints);

    /// <summary>Makes the damage of a battle round count and returns the points that the ships still had to lose.</summary>
    public int ApplyTempDamage() => SortedShips().Sum(ApplyTempDamageForShip);

    public int ApplyTempDamageForShip(Ship ship) => throw new NotImplementedException();

    /// <summary>After damage: sunk ships leave the force, and a force without ships leaves play.</summary>
    public void CleanUp(bool synchView) => throw new NotImplementedException();
}
