namespace Zorvik.Engine;

/// <summary>Which of a node's lengths follow its content: its <see cref="IMeasure"/>, or the children of its row, column or grid.</summary>
[Flags]
public enum Fit
{
    None = 0,
    Width = 1,
    Height = 2,
    Both = Width | Height,
}
