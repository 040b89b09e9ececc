using System.Numerics;

namespace Zorvik.Pictures;

/// <summary>An eye above the sea. The world's X runs to the right, Y up, Z away from the eye, in metres.</summary>
sealed class Camera
{
    readonly float width, height, sine, cosine;
    public readonly float Eye, Horizon, Focus;

    /// <param name="horizon">Where the horizon lies, in pixels from above; it may lie outside.</param>
    /// <param name="lens">Focal length as a part of the picture's width: small is wide.</param>
    public Camera(int width, int height, float eye, float horizon, float lens)
    {
        (this.width, this.height, Eye, Horizon, Focus) = (width, height, eye, horizon, lens * width);
        float pitch = MathF.Atan((height / 2f - horizon) / Focus);
        (sine, cosine) = MathF.SinCos(pitch);
    }

    /// <summary>Screen place, and how far in front of the eye.</summary>
    public Vector3 See(Vector3 place)
    {
        float up = place.Y - Eye, ahead = place.Z * cosine - up * sine;
        return new(width / 2 + Focus * place.X / ahead, height / 2 - Focus * (up * cosine + place.Z * sine) / ahead, ahead);
    }

    /// <summary>The direction in which a pixel looks; its length is that of one step ahead.</summary>
    public Vector3 Look(float x, float y)
    {
        float right = (x - width / 2) / Focus, up = (height / 2 - y) / Focus;
        return new(right, up * cosine - sine, up * sine + cosine);
    }

    /// <summary>The place on the sea under a pixel below the horizon.</summary>
    public Vector3 Sea(float x, float y)
    {
        var look = Look(x, y);
        float far = Eye / MathF.Max(1e-5f, -look.Y);
        return new(look.X * far, 0, look.Z * far);
    }
}
