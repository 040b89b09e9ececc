using System.Reflection;

namespace Zorvik;

/// <summary>The editions of the game family that share this code.</summary>
public enum GameAppType
{
    /// <summary>The carrier war between the Japanese and the US side.</summary>
    QV_Main,

    /// <summary>The edition with the sides Axis and Allies.</summary>
    QV_Sibling,
}

public static class GameApp
{
    /// <summary>The name that the program was built under.</summary>
    public static string ProductName { get; } =
        typeof(GameApp).Assembly.GetCustomAttribute<AssemblyProductAttribute>()?.Product ?? "";

    public static GameAppType AppType() => AppType(ProductName);

    public static GameAppType AppType(string productName) =>
        productName.ToUpperInvariant().Contains("QOX") ? GameAppType.QV_Sibling : GameAppType.QV_Main;
}
