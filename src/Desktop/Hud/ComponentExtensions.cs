using Zorvik.Engine;

namespace Zorvik;

public static class ComponentExtensions
{
    /// <summary>Shows or hides the object that carries the component.</summary>
    public static void Show(this Component component, bool state) => component.Node.Active = state;
}

public static class ColorExtensions
{
    /// <summary>The colour with some of its parts replaced.</summary>
    public static Color With(this Color color, float? r = null, float? g = null, float? b = null, float? a = null) =>
        new(r ?? color.R, g ?? color.G, b ?? color.B, a ?? color.A);
}
