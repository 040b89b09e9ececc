namespace Zorvik.Engine;

/// <summary>What lies in front of all windows, as <see cref="Node.Order"/>.</summary>
static class Front
{
    public const int Choices = 90, Ghost = 95, Tooltip = 99;
}
