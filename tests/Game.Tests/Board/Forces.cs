namespace Zorvik.Tests;

static class Forces
{
    /// <summary>A force of one ship on a hex, not in play yet.</summary>
    public static Force With<TShip>(int hex, SideType side = SideType.Japanese) where TShip : Ship, new()
    {
        var force = new Force { hexNumber = hex, side = side, intelligence = Constants.L4 };
        force.AddShip(new TShip());
        return force;
    }

    public static Force OfCarriers(int hex) => With<Akagi>(hex);

    public static Force OfDestroyers(int hex) => With<Akizuki>(hex);
}
