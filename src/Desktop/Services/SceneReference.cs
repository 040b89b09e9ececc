namespace Zorvik;

/// <summary>Names a scene by its path, for a button that leads there.</summary>
public sealed class SceneReference
{
    public string scenePath { get; set; } = "";

    public static implicit operator string(SceneReference reference) => reference.scenePath;

    public override string ToString() => scenePath;
}
