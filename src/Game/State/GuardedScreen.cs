using System.Reflection;

namespace Zorvik;

/// <summary>
/// Keeps what a screen does wrong from the rules, which would stand still amid a segment: it goes to the log. A question that
/// fails is answered as by nobody. Also holds for each call that <see cref="IGameScreen"/> may get one day.
/// </summary>
public class GuardedScreen : DispatchProxy
{
    IGameScreen screen = null!;

    public static IGameScreen Around(IGameScreen screen)
    {
        if (screen is NoGameScreen or GuardedScreen) return screen;

        var guarded = Create<IGameScreen, GuardedScreen>();
        ((GuardedScreen)(object)guarded).screen = screen;
        return guarded;
    }

    protected override object? Invoke(MethodInfo? method, object?[]? arguments)
    {
        try
        {
            return method!.Invoke(screen, BindingFlags.DoNotWrapExceptions, null, arguments, null);
        }
        catch (Exception e)
        {
            LogUtil.LogException(e);
            return method!.ReturnType == typeof(bool) ? false : null;
        }
    }
}
