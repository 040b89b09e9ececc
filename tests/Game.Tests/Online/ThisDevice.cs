namespace Zorvik.Tests;

/// <summary>The player who sits at this device, with an account.</summary>
static class ThisDevice
{
    public static Player Plays(SideType side)
    {
        UD.GetOnlineUser().cloudID = "this device";
        return new Player { side = side, user = UD.GetOnlineUser() };
    }
}
