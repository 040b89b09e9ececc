namespace Zorvik;

/// <summary>What the force does when an enemy is near: fight, evade, retreat or let it pass.</summary>
public partial class Force
{
    public ForceGroup EnemyForcesToEngageAdjacentHex(bool onlyLocated, bool adjacentHex) => throw new NotImplementedException();

    /// <summary>
    /// Reacts to the most tempting of the enemies. True when it came to a battle, then set up in the record, or when the
    /// force retreated.
    /// </summary>
    public bool CloseReactionMoveResultingBattleEnemyAttackFriendlyattack(
        ForceGroup closeEnemyForces, SurfaceBattle battle, bool enemyAttack, bool friendlyAttack) => throw new NotImplementedException();

    /// <summary>"Engage", "Evasion", "Retreat", "Ignore", or "Dummy" for an enemy that is not there.</summary>
    public string CloseReactionEnemyAttackFriendlyAttack(Force enemyForce, bool enemyAttack, bool friendlyAttack) =>
        throw new NotImplementedException();
}
