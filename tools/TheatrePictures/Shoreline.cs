/*
 * Refines a closed ring of alternating x and y, whose last point joins the first. CutCorners
 * rounds it, then Wander bends each stretch by halving it until the pieces are shorter than
 * Shortest.
 */
namespace Zorvik.TheatrePictures;

/// <summary>Gives coasts drawn for a small scale the bays and points that one expects from near by.</summary>
static class Shoreline
{
    const float Shortest = 0.4f, Wandering = 0.17f;

    public static float[] Refine(float[] ring)
    {
        var refined = new List<float>(ring.Length * 6);
        var rounded = CutCorners(ring);
        for (int i = 0; i < rounded.Length; i += 2)
        {
            int next = (i + 2) % rounded.Length;
            Wander(refined, rounded[i], rounded[i + 1], rounded[next], rounded[next + 1]);
        }
        return [.. refined];
    }

    /// <summary>
    /// Puts two points on each edge in place of the corners: (0, 0) to (10, 0) leaves (2, 0) and
    /// (8, 0).
    /// </summary>
    static float[] CutCorners(float[] ring)
    {
        float[] cut = new float[2 * ring.Length];
        for (int i = 0; i < ring.Length; i += 2)
        {
            int next = (i + 2) % ring.Length;
            for (int axis = 0; axis < 2; axis++)
            {
                cut[2 * i + axis] = 0.8f * ring[i + axis] + 0.2f * ring[next + axis];
                cut[2 * i + 2 + axis] = 0.2f * ring[i + axis] + 0.8f * ring[next + axis];
            }
        }
        return cut;
    }

    /// <summary>Moves the middle of each stretch a little aside, then that of its halves.</summary>
    static void Wander(List<float> line, float fromX, float fromY, float toX, float toY)
    {
        float alongX = toX - fromX, alongY = toY - fromY;
        // Only the start is added; the end comes as the start of the next stretch.
        if (alongX * alongX + alongY * alongY < Shortest * Shortest)
        {
            line.Add(fromX);
            line.Add(fromY);
            return;
        }
        // The middle moves by at most 17 % of the length to either side, so both halves are
        // shorter than the whole and the recursion ends. The hash of the ends makes the bend
        // repeatable.
        float aside = Wandering * (2 * Noise.Hash((int)(fromX * 97 + toY * 31), (int)(fromY * 89 + toX * 37), 17) - 1);
        float middleX = (fromX + toX) / 2 - aside * alongY, middleY = (fromY + toY) / 2 + aside * alongX;
        Wander(line, fromX, fromY, middleX, middleY);
        Wander(line, middleX, middleY, toX, toY);
    }
}
