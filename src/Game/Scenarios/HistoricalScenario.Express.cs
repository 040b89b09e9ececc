using static Zorvik.Constants;
using static Zorvik.SideType;

namespace Zorvik;

/// <summary>How the computer sorts the Japanese ships in port between two runs of the Tokyo Express.</summary>
public abstract partial class HistoricalScenario
{
    protected static ForceGroup InPort(int port) =>
        Force.Forces(Japanese).With(force => force.hexNumber == port && !force.IsSubmarine());

    /// <summary>In play, but still without ships.</summary>
    protected static Force NewForceInPort(int port, string objective)
    {
        var force = new Force { side = Japanese, objective = ObjectiveNamed(objective), intelligence = L4 };
        GD.SetNewForceInPlayInHex(force, port);
        return force;
    }

    /// <summary>Fresh torpedoes, and steam up or not.</summary>
    protected static void Provision(Force force, bool isFast)
    {
        UseFullSpeed(force, isFast);
        foreach (var ship in force._Ships) ship._TorpedoAmmoSpent = 0;
    }

    /// <summary>Ships change over to another force, and their seaplanes in the air with them.</summary>
    protected static void Transfer(ForceGroup from, Force to, Predicate<Ship> isChosen)
    {
        foreach (var force in from)
        {
            foreach (var ship in force.GetShips())
                if (isChosen(ship)) force.GiveShipTo(to, ship);
        }
        Force.ReallocateSeaPlanesWhenMergingOrDetaching([.. from, to]);
    }

    /// <summary>The force has all the ships that it gets. Those beyond twelve form others like it.</summary>
    protected static void Complete(Force force)
    {
        if (force.count == 0) return;

        force.RebuildIntelligenceHistoryAndUpdateDisplayedLevel();
        force.ComplyWithMaxShipsPerForceRule();
    }

    /// <summary>Forces that have given all their ships away leave play.</summary>
    protected static void ClearPort(int port)
    {
        foreach (var force in GD.shared.AllForces())
            if (force.count == 0 && force.IsJapanese() && force.hexNumber == port) force.CleanUp(false);
    }
}
