using System.Numerics;
using SkiaSharp;

namespace Zorvik.TheatrePictures;

/// <summary>A number for every cell of a frame, such as heights or distances, readable at any point between them.</summary>
sealed class Field(Frame frame)
{
    public Frame Frame { get; } = frame;
    public int Width => Frame.Width;
    public int Height => Frame.Height;
    public float[] Cells { get; } = new float[frame.Width * frame.Height];

    public float this[int column, int row]
    {
        get => Cells[row * Width + column];
        set => Cells[row * Width + column] = value;
    }

    public static Field Fill(Frame frame, Func<int, int, float> value)
    {
        var field = new Field(frame);
        Parallel.For(0, frame.Height, row =>
        {
            for (int column = 0; column < frame.Width; column++)
                field[column, row] = value(column, row);
        });
        return field;
    }

    /// <summary>How much of each cell the areas cover, 0 to 1.</summary>
    public static Field Cover(Frame frame, IEnumerable<Area> areas) => Draw(frame, canvas =>
    {
        using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
        foreach (var area in areas)
            canvas.DrawPath(area.Path, paint);
    });

    /// <summary>What is drawn in greys, in board units: 0 for black, where nothing is, to 1 for white.</summary>
    public static Field Draw(Frame frame, Action<SKCanvas> draw)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(frame.Width, frame.Height, SKColorType.Gray8, SKAlphaType.Opaque));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Black);
        canvas.SetMatrix(frame.Matrix);
        draw(canvas);
        canvas.Flush();

        var pixels = bitmap.GetPixelSpan();
        var field = new Field(frame);
        for (int row = 0; row < frame.Height; row++)
            for (int column = 0; column < frame.Width; column++)
                field[column, row] = pixels[row * bitmap.RowBytes + column] / 255f;
        return field;
    }

    /// <summary>The same in cells that many times as wide, each the mean of those it replaces.</summary>
    public Field Shrink(int times)
    {
        var coarse = Frame with
        {
            PixelsPerUnit = Frame.PixelsPerUnit / times, Width = (Width + times - 1) / times, Height = (Height + times - 1) / times,
        };
        return Fill(coarse, (column, row) =>
        {
            float sum = 0;
            for (int y = 0; y < times; y++)
                for (int x = 0; x < times; x++)
                    sum += this[Math.Min(column * times + x, Width - 1), Math.Min(row * times + y, Height - 1)];
            return sum / (times * times);
        });
    }

    public float Nearest(Vector2 board) => this[
        Math.Clamp((int)((board.X - Frame.West) * Frame.PixelsPerUnit), 0, Width - 1),
        Math.Clamp((int)((Frame.North - board.Y) * Frame.PixelsPerUnit), 0, Height - 1)];

    /// <summary>The value and its slope per board unit, smooth everywhere (cubic B-spline).</summary>
    public float Sample(Vector2 board, out Vector2 slope)
    {
        float x = (board.X - Frame.West) * Frame.PixelsPerUnit - 0.5f, y = (Frame.North - board.Y) * Frame.PixelsPerUnit - 0.5f;
        int left = (int)MathF.Floor(x), top = (int)MathF.Floor(y);
        Span<float> weightX = stackalloc float[4], weightY = stackalloc float[4], slopeX = stackalloc float[4], slopeY = stackalloc float[4];
        Spline(x - left, weightX, slopeX);
        Spline(y - top, weightY, slopeY);

        float value = 0, byX = 0, byY = 0;
        for (int j = 0; j < 4; j++)
        {
            int row = Math.Clamp(top - 1 + j, 0, Height - 1) * Width;
            float sum = 0, change = 0;
            for (int i = 0; i < 4; i++)
            {
                float cell = Cells[row + Math.Clamp(left - 1 + i, 0, Width - 1)];
                sum += cell * weightX[i];
                change += cell * slopeX[i];
            }
            value += sum * weightY[j];
            byX += change * weightY[j];
            byY += sum * slopeY[j];
        }
        slope = new Vector2(byX, -byY) * Frame.PixelsPerUnit;
        return value;
    }

    public float Sample(Vector2 board) => Sample(board, out _);

    static void Spline(float t, Span<float> weight, Span<float> slope)
    {
        float u = 1 - t;
        weight[0] = u * u * u / 6;
        weight[1] = (3 * t * t * t - 6 * t * t + 4) / 6;
        weight[2] = (3 * u * u * u - 6 * u * u + 4) / 6;
        weight[3] = t * t * t / 6;
        slope[0] = -u * u / 2;
        slope[1] = (3 * t * t - 4 * t) / 2;
        slope[2] = (4 * u - 3 * u * u) / 2;
        slope[3] = t * t / 2;
    }

    /// <summary>The distance in board units from each cell to the nearest one that is at least half covered.</summary>
    public Field Distance()
    {
        const float far = 1e12f;
        var squares = Fill(Frame, (column, row) => this[column, row] >= 0.5f ? 0 : far);
        Parallel.For(0, Width, () => new Envelope(Height), (column, _, envelope) =>
        {
            envelope.Lower(squares.Cells, column, Width, Height);
            return envelope;
        }, _ => { });
        Parallel.For(0, Height, () => new Envelope(Width), (row, _, envelope) =>
        {
            envelope.Lower(squares.Cells, row * Width, 1, Width);
            return envelope;
        }, _ => { });

        for (int i = 0; i < squares.Cells.Length; i++)
            squares.Cells[i] = MathF.Sqrt(squares.Cells[i]) / Frame.PixelsPerUnit;
        return squares;
    }

    /// <summary>The exact distance transform along one line: the lower envelope of parabolas (Felzenszwalb and Huttenlocher).</summary>
    sealed class Envelope(int length)
    {
        readonly float[] heights = new float[length];
        readonly int[] apexes = new int[length];
        readonly float[] borders = new float[length + 1];

        public void Lower(float[] cells, int start, int step, int count)
        {
            for (int i = 0; i < count; i++)
                heights[i] = cells[start + i * step];

            int last = 0;
            apexes[0] = 0;
            borders[0] = float.NegativeInfinity;
            borders[1] = float.PositiveInfinity;
            for (int i = 1; i < count; i++)
            {
                float meet = Meet(i, apexes[last]);
                while (meet <= borders[last])
                    meet = Meet(i, apexes[--last]);
                apexes[++last] = i;
                borders[last] = meet;
                borders[last + 1] = float.PositiveInfinity;
            }

            last = 0;
            for (int i = 0; i < count; i++)
            {
                while (borders[last + 1] < i) last++;
                float away = i - apexes[last];
                cells[start + i * step] = away * away + heights[apexes[last]];
            }
        }

        float Meet(int right, int left) => (float)(
            ((double)heights[right] + (double)right * right - heights[left] - (double)left * left) / (2.0 * (right - left)));
    }
}
