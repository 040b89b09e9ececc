using Zorvik.Engine;

namespace Zorvik;

/// <summary>Tells the weather of a hex and what it means for ships and aircraft.</summary>
public sealed class SubWindowLocalWeather : SubWindowViewController
{
    public void Set(int hexNumber) { }
    public void PlaySound(int hexNumber) { }
}
