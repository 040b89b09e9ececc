using System.Numerics;

namespace Zorvik.Engine;

// Where a node is: turned, scaled and moved in the world, or on the window after the layout has placed it.
public sealed partial class Node
{
    Vector3 localPosition;
    Vector3 scale = Vector3.One;
    Quaternion rotation = Quaternion.Identity;
    Matrix4x4 matrix = Matrix4x4.Identity;
    bool matrixStale = true;

    /// <summary>World: the place relative to the parent. Interface: how far the node is moved, in design units, from where
    /// its anchors or its row, column or grid put it; animations and drags set this without disturbing the layout.</summary>
    public Vector3 LocalPosition
    {
        get => localPosition;
        set
        {
            if (localPosition == value) return;

            localPosition = value;
            Moved();
        }
    }

    /// <summary>World: the place in the world. Interface: where the pivot is on the window, in pixels. Setting it changes
    /// <see cref="LocalPosition"/>.</summary>
    public Vector3 Position
    {
        get
        {
            if (!IsFlat) return Matrix.Translation;

            var pivot = Rect.At(Pivot);
            return new(Vector2.Transform(pivot, Parent?.Transform ?? Matrix3x2.Identity), 0);
        }
        set
        {
            if (IsFlat)
            {
                var pivot = new Vector2(value.X, value.Y);
                if (Parent is { } parent && Matrix3x2.Invert(parent.Transform, out var back)) pivot = Vector2.Transform(pivot, back);
                LocalPosition += new Vector3((pivot - Rect.At(Pivot)) / Scene!.Scale, 0);
            }
            else if (Parent == null)
            {
                LocalPosition = value;
            }
            else if (Matrix4x4.Invert(Parent.Matrix, out var back))
            {
                LocalPosition = Vector3.Transform(value, back);
            }
        }
    }

    /// <summary>Relative to the parent, about the pivot. On the window and about the world's axes, positive turns run from x
    /// to y, y to z and z to x.</summary>
    public Quaternion Rotation
    {
        get => rotation;
        set
        {
            if (rotation == value) return;

            rotation = value;
            Bend();
        }
    }

    /// <summary>An interface node's turn in degrees, counter-clockwise.</summary>
    public float Angle
    {
        get => float.RadiansToDegrees(2 * MathF.Atan2(rotation.Z, rotation.W));
        set => Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(value));
    }

    /// <summary>Relative to the parent, about the pivot. The layout gives an interface node the same room whatever its scale.</summary>
    public Vector3 Scale
    {
        get => scale;
        set
        {
            if (scale == value) return;

            scale = value;
            Bend();
        }
    }

    /// <summary>From the node's own space to the world's.</summary>
    public Matrix4x4 Matrix
    {
        get
        {
            if (!matrixStale) return matrix;

            matrix = Matrix4x4.CreateScale(scale) * Matrix4x4.CreateFromQuaternion(rotation) * Matrix4x4.CreateTranslation(localPosition);
            if (Parent != null) matrix *= Parent.Matrix;
            matrixStale = false;
            return matrix;
        }
    }

    /// <summary>Whether the node is a rectangle on the window, not a place in the world.</summary>
    public bool IsFlat { get; private set; }

    /// <summary>Whether its children are.</summary>
    bool HoldsFlat => IsFlat || canvas != null && Scene != null;

    /// <summary>Whether it is a place in the world where rectangles stand.</summary>
    bool IsCanvas => !IsFlat && canvas != null;

    /// <summary>Whether the node or an ancestor is turned or scaled on the window; for most it isn't.</summary>
    internal bool IsBent { get; private set; }

    /// <summary>From the rectangle that the layout gave (<see cref="Rect"/>) to where it is seen on the window: the turns and
    /// scales of the node and its ancestors, each about its pivot.</summary>
    internal Matrix3x2 Transform
    {
        get
        {
            if (!IsBent) return Matrix3x2.Identity;
            if (IsCanvas) return canvas!.Placement;

            var above = Parent?.Transform ?? Matrix3x2.Identity;
            if (!IsBentItself) return above;

            var pivot = Rect.At(Pivot);
            return Matrix3x2.CreateScale(scale.X, scale.Y, pivot)
                * Matrix3x2.CreateRotation(2 * MathF.Atan2(rotation.Z, rotation.W), pivot) * above;
        }
    }

    bool IsBentItself => scale != Vector3.One || rotation != Quaternion.Identity;

    void Bend()
    {
        MatrixChanged();
        UpdateBent();
        Scene?.Input.LookAgain();
    }

    void UpdateBent()
    {
        bool bent = IsCanvas || IsFlat && (IsBentItself || Parent is { IsBent: true });
        if (bent == IsBent) return;

        IsBent = bent;
        foreach (var child in children) child.UpdateBent();
    }

    void Moved()
    {
        if (IsFlat) Shift();
        MatrixChanged();
    }

    void MatrixChanged()
    {
        if (matrixStale) return;

        matrixStale = true;
        foreach (var child in children) child.MatrixChanged();
    }

    /// <summary>What stays when the node changes its parent but not its place.</summary>
    (Vector3 Position, Quaternion Rotation, Vector3 Scale) Place
    {
        get
        {
            if (IsFlat || !Matrix4x4.Decompose(Matrix, out var size, out var turn, out _)) return (Position, rotation, scale);

            return (Position, turn, size);
        }
        set
        {
            // Below what has shrunk to nothing, no scale brings the old size back.
            if (!IsFlat && Parent is { Matrix: var above } && above.GetDeterminant() != 0 && Matrix4x4.Decompose(above, out var size, out var turn, out _))
            {
                Scale = value.Scale / size;
                Rotation = Quaternion.Inverse(turn) * value.Rotation;
            }

            Position = value.Position;
        }
    }
}
