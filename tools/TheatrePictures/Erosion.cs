using System.Numerics;

namespace Zorvik.TheatrePictures;

/// <summary>
/// Lets land rise and rivers cut into it until valleys and ridges look as if they had grown: stream-power erosion,
/// solved along the rivers from mouth to spring (Braun and Willett).
/// </summary>
sealed class Erosion
{
    const int Rounds = 40;
    const float RiseEachRound = 0.16f, Cutting = 0.36f, Creep = 0.07f;
    const int Sea = -1;

    static readonly (int X, int Y, float Distance)[] neighbours =
    [
        (1, 0, 1), (0, 1, 1), (-1, 0, 1), (0, -1, 1), (1, 1, 1.4142f), (-1, 1, 1.4142f), (-1, -1, 1.4142f), (1, -1, 1.4142f),
    ];

    readonly Frame frame;
    /// <summary>The land cells' places in the frame, and for each place in the frame its land cell or <see cref="Sea"/>.</summary>
    readonly int[] places, cells;
    readonly float[] heights, rise, drained;
    readonly int[] receivers, order;
    readonly float[] steps;

    Erosion(Field inland, Func<Vector2, float> rising)
    {
        frame = inland.Frame;
        places = [.. Enumerable.Range(0, inland.Cells.Length).Where(place => inland.Cells[place] > 0)];
        cells = new int[inland.Cells.Length];
        Array.Fill(cells, Sea);
        for (int cell = 0; cell < places.Length; cell++)
            cells[places[cell]] = cell;

        heights = new float[places.Length];
        rise = new float[places.Length];
        drained = new float[places.Length];
        receivers = new int[places.Length];
        order = new int[places.Length];
        steps = new float[places.Length];
        Parallel.For(0, places.Length, cell =>
            rise[cell] = RiseEachRound * rising(frame.ToBoard(places[cell] % frame.Width, places[cell] / frame.Width)));
        FindWaysToTheSea(inland);
    }

    /// <summary>
    /// The first heights: how hard it is to reach the sea over rough ground. So every cell has a lower neighbour, and the
    /// rivers branch like trees instead of running straight to the shore.
    /// </summary>
    void FindWaysToTheSea(Field inland)
    {
        var queue = new PriorityQueue<int, float>();
        Array.Fill(heights, float.MaxValue);
        for (int cell = 0; cell < places.Length; cell++)
            if (inland.Cells[places[cell]] <= 1.01f / frame.PixelsPerUnit) Reach(cell, 0.001f);

        while (queue.TryDequeue(out int cell, out float height))
        {
            if (height > heights[cell]) continue;

            var (x, y) = (places[cell] % frame.Width, places[cell] / frame.Width);
            foreach (var (byX, byY, distance) in neighbours)
            {
                if (x + byX < 0 || x + byX >= frame.Width || y + byY < 0 || y + byY >= frame.Height) continue;

                int neighbour = cells[places[cell] + byY * frame.Width + byX];
                if (neighbour != Sea)
                    Reach(neighbour, height + 0.0015f * distance * Roughness(x + byX, y + byY));
            }
        }

        // Belts of hard rock make rivers run along the land before they break through.
        float Roughness(int x, int y) =>
            (0.1f + Noise.Hash(x, y, 21)) * MathF.Exp(5 * Noise.Layered(frame.ToBoard(x, y) / 9, 3, 22));

        // Only the way down counts. High ground left over from here would look like a table.
        float highest = heights.Where(height => height < float.MaxValue).DefaultIfEmpty(1).Max();
        for (int cell = 0; cell < heights.Length; cell++)
            heights[cell] *= 0.03f / highest;

        void Reach(int cell, float height)
        {
            if (height >= heights[cell]) return;

            heights[cell] = height;
            queue.Enqueue(cell, height);
        }
    }

    /// <param name="inland">Distance to the shore, 0 at sea.</param>
    /// <param name="rising">How strongly the ground rises at a point of the board; 1 for a great range.</param>
    public static Field Shape(Field inland, Func<Vector2, float> rising)
    {
        var erosion = new Erosion(inland, rising);
        for (int round = 0; round < Rounds; round++)
        {
            erosion.FindReceivers();
            erosion.SortFromMouthToSpring();
            erosion.Cut();
            erosion.Settle();
        }

        var heights = new Field(inland.Frame);
        for (int cell = 0; cell < erosion.places.Length; cell++)
            heights.Cells[erosion.places[cell]] = erosion.heights[cell];
        return heights;
    }

    /// <summary>Each cell drains into its steepest neighbour.</summary>
    void FindReceivers() => Parallel.For(0, places.Length, cell =>
    {
        var (x, y) = (places[cell] % frame.Width, places[cell] / frame.Width);
        float steepest = 0;
        receivers[cell] = cell;
        steps[cell] = 1;
        foreach (var (byX, byY, distance) in neighbours)
        {
            if (x + byX < 0 || x + byX >= frame.Width || y + byY < 0 || y + byY >= frame.Height) continue;

            int neighbour = cells[places[cell] + byY * frame.Width + byX];
            float fall = (heights[cell] - (neighbour == Sea ? 0 : heights[neighbour])) / distance;
            if (fall <= steepest) continue;

            steepest = fall;
            receivers[cell] = neighbour;
            steps[cell] = distance;
        }
    });

    void SortFromMouthToSpring()
    {
        int[] firstDonor = new int[places.Length + 1], donors = new int[places.Length], filled = new int[places.Length];
        for (int cell = 0; cell < places.Length; cell++)
            if (!IsMouth(cell)) firstDonor[receivers[cell] + 1]++;
        for (int cell = 0; cell < places.Length; cell++)
            firstDonor[cell + 1] += firstDonor[cell];
        for (int cell = 0; cell < places.Length; cell++)
            if (!IsMouth(cell)) donors[firstDonor[receivers[cell]] + filled[receivers[cell]]++] = cell;

        int count = 0;
        for (int cell = 0; cell < places.Length; cell++)
            if (IsMouth(cell)) order[count++] = cell;
        for (int next = 0; next < count; next++)
            for (int donor = firstDonor[order[next]]; donor < firstDonor[order[next] + 1]; donor++)
                order[count++] = donors[donor];
    }

    bool IsMouth(int cell) => receivers[cell] == Sea || receivers[cell] == cell;

    void Cut()
    {
        Array.Fill(drained, 1);
        for (int i = order.Length - 1; i >= 0; i--)
            if (!IsMouth(order[i])) drained[receivers[order[i]]] += drained[order[i]];

        foreach (int cell in order)
        {
            heights[cell] += rise[cell];
            if (receivers[cell] == cell) continue;

            float below = receivers[cell] == Sea ? 0 : heights[receivers[cell]];
            float cut = Cutting * MathF.Sqrt(drained[cell]) / steps[cell];
            heights[cell] = (heights[cell] + cut * below) / (1 + cut);
        }
    }

    /// <summary>Soil creeps downhill and rounds the crests.</summary>
    void Settle()
    {
        float[] before = (float[])heights.Clone();
        Parallel.For(0, places.Length, cell =>
        {
            int x = places[cell] % frame.Width, y = places[cell] / frame.Width;
            float sum = 0;
            for (int i = 0; i < 4; i++)
            {
                int nextX = Math.Clamp(x + neighbours[i].X, 0, frame.Width - 1), nextY = Math.Clamp(y + neighbours[i].Y, 0, frame.Height - 1);
                int neighbour = cells[nextY * frame.Width + nextX];
                sum += neighbour == Sea ? 0 : before[neighbour];
            }
            heights[cell] += Creep * (sum - 4 * before[cell]);
        });
    }
}
