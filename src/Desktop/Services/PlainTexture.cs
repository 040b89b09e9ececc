using Zorvik.Engine;

namespace Zorvik;

public static class PlainTexture
{
    extension(SystemUtil)
    {
        /// <summary>A picture of one colour.</summary>
        public static Picture ColorTexture(int width, int height, Color col)
        {
            var pixels = new byte[width * height * 4];
            for (int i = 0; i < pixels.Length; i += 4)
                (pixels[i], pixels[i + 1], pixels[i + 2], pixels[i + 3]) = (Byte(col.R), Byte(col.G), Byte(col.B), Byte(col.A));
            return Picture.FromPixels(width, height, pixels);

            static byte Byte(float part) => (byte)MathF.Round(Math.Clamp(part, 0, 1) * 255);
        }
    }
}
