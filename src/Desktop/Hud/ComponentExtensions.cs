using Zorvik.Engine;

namespace Zorvik;

public static class ComponentExtensions
{
    /// <summary>Shows or hides the object that carries the component.</summary>
    public static void Show(this Component component, bool state) => component.Node.Active = state;
}
