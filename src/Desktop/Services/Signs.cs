using Zorvik.Engine;

namespace Zorvik;

/// <summary>The signs on buttons and beside texts. All but a few are white and take the ink of the control that they lie on.</summary>
public static class Signs
{
    static readonly string[] coloured = ["Wind_Flag_", "AirOperationOnDeckTraffic_"];

    /// <summary>A sign by its name, such as "ContextMenuActionRecall".</summary>
    public static PictureView Of(string name) => new()
    {
        Picture = AM.LoadResource<Picture>(PathData.PathToUI(name)),
        IsSign = TakesInk(name),
    };

    internal static bool TakesInk(string name) => !coloured.Any(beginning => name.StartsWith(beginning, StringComparison.Ordinal));

    /// <summary>Puts a sign on a button, so far from its edges.</summary>
    public static PictureView AddSign(this Control button, string name, float margin = 9) =>
        new Node(name, button.Node).Fill(margin, margin, margin, margin).Add(Of(name));
}
