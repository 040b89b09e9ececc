using System.Numerics;
using Microsoft.Xna.Framework.Graphics;
using Matrix = Microsoft.Xna.Framework.Matrix;
using XnaColour = Microsoft.Xna.Framework.Color;

namespace Zorvik.Engine;

/// <summary>Hands what the painter has listed to the graphics card.</summary>
sealed class Renderer(GraphicsDevice device) : IDisposable
{
    static readonly BlendState mask = new()
    {
        ColorSourceBlend = Blend.Zero, ColorDestinationBlend = Blend.SourceAlpha,
        AlphaSourceBlend = Blend.Zero, AlphaDestinationBlend = Blend.SourceAlpha,
    };

    // Sheets lack the smallest copies. The world is seen at a slant, where the usual choice of copies would look blurred.
    static readonly SamplerState
        sampler = Sampler(sheet: false, slant: false), slantedSampler = Sampler(sheet: false, slant: true),
        sheetSampler = Sampler(sheet: true, slant: false), slantedSheetSampler = Sampler(sheet: true, slant: true);

    /// <summary>Where software draws, it keeps some hundred bytes for each triangle until it is done. A map has over 100,000.</summary>
    const int MostIndices = 3 * 8192;

    readonly ShownFrame shown = new(), shownGround = new();
    readonly BasicEffect effect = new(device) { TextureEnabled = true, VertexColorEnabled = true };
    readonly SentTriangles triangles = new(device), groundTriangles = new(device);
    bool hasGroundPicture;
    int waiting;
    RenderTarget2D? small;
    SpriteBatch? enlarger;

    /// <summary>How many calls the last frame took.</summary>
    public int DrawCalls { get; private set; }

    public void Dispose()
    {
        effect.Dispose();
        triangles.Dispose();
        groundTriangles.Dispose();
        small?.Dispose();
        enlarger?.Dispose();
    }

    /// <summary>Draws a frame of this size into the window, enlarged to an area of it if that is larger. The answer tells whether that was
    /// needed: not if the window shows the same already.</summary>
    public bool Show(DrawList list, Vector2 size, Rect area)
    {
        if (shown.Equals(list) && !HasNewGround(list)) return false;

        if (area.Size == size) Show(list);
        else Enlarge(list, size, area);
        shown.Keep(list);
        return true;
    }

    /// <summary>The window may have lost what it showed.</summary>
    public void ShowAgain()
    {
        shown.Forget();
        shownGround.Forget();
    }

    bool HasNewGround(DrawList list) => list.Ground is { } ground && !shownGround.Equals(ground);

    void Enlarge(DrawList list, Vector2 size, Rect area)
    {
        int width = (int)size.X, height = (int)size.Y;
        if (small?.Width != width || small.Height != height)
        {
            small?.Dispose();
            small = new(device, width, height);
        }

        Show(list, small);
        device.Clear(XnaColour.Black);
        enlarger ??= new(device);
        enlarger.Begin(blendState: BlendState.Opaque, samplerState: SamplerState.LinearClamp);
        enlarger.Draw(small, new Microsoft.Xna.Framework.Rectangle((int)area.X, (int)area.Y, (int)area.Width, (int)area.Height), XnaColour.White);
        enlarger.End();
    }

    /// <summary>Draws a frame into the window, or into a picture of the window's size.</summary>
    public void Show(DrawList list, RenderTarget2D? picture = null)
    {
        // A picture takes new content along with it, which the window then lacks.
        shown.Forget();
        DrawCalls = 0;

        // What has changed may do so again in the next frame. It is worth a picture of its own once only other things do.
        bool isGroundNew = HasNewGround(list);
        if (isGroundNew)
        {
            shownGround.Keep(list.Ground!);
            hasGroundPicture = false;
        }

        var ground = hasGroundPicture ? null : list.Ground;

        // A texture can only be sent once the card has drawn all that it was told to: so before it is told anything.
        if (ground != null) Send(ground, groundTriangles);
        Send(list, triangles);

        // A new texture is left in the place of the one that was drawn with last, which MonoGame still takes to be there. So are new triangles.
        device.Textures[0] = null;
        device.Indices = null;

        device.RasterizerState = RasterizerState.CullNone;
        device.DepthStencilState = DepthStencilState.None;

        var plane = isGroundNew ? ground!.Passes[^1] : null;
        if (ground != null)
        {
            foreach (var pass in ground.Passes)
                if (pass != plane) Draw(pass, groundTriangles);
            hasGroundPicture = !isGroundNew;
        }

        foreach (var pass in list.Passes) Draw(pass, triangles, picture, plane);
        device.SetRenderTarget(null);
    }

    void Send(DrawList list, SentTriangles to)
    {
        to.Send(list);
        foreach (var pass in list.Passes)
            foreach (var batch in pass.Batches)
                Texture(batch.Texture);
    }

    /// <param name="plane">What to draw in place of its picture, if that isn't there.</param>
    void Draw(Pass pass, SentTriangles sent, RenderTarget2D? picture = null, Pass? plane = null)
    {
        // Where software draws, the next pass would take as much memory again if it didn't wait.
        Sdl.FinishSoftwareDrawing();
        waiting = 0;
        device.SetRenderTarget(pass.Target == null ? picture : (RenderTarget2D)Texture(pass.Target));
        if (pass.Target is not { IsShared: true }) device.Clear(pass.IsOpaque ? XnaColour.Black : XnaColour.Transparent);
        foreach (var batch in pass.Batches)
        {
            if (plane == null || batch.Texture != plane.Target) Draw(batch, sent, pass.Start);
            else foreach (var part in plane.Batches) Draw(part, groundTriangles, plane.Start);
        }
    }

    /// <summary>Draws a scene into a PNG file, as soon as all of its pictures are there.</summary>
    public void Save(Scene scene, Painter painter, string path)
    {
        int width = (int)scene.Window.X, height = (int)scene.Window.Y;
        using var picture = new RenderTarget2D(device, width, height);
        Show(painter.Draw(scene, new(width, height)), picture);
        while (painter.IsWaiting)
        {
            Thread.Sleep(1);
            Show(painter.Draw(scene, new(width, height)), picture);
        }

        using var file = File.Create(path);
        picture.SaveAsPng(file, width, height);
    }

    void Draw(in Batch batch, SentTriangles sent, int start)
    {
        var mesh = batch.Mesh;
        if (mesh != null) Deliver(mesh);
        device.SetVertexBuffer(mesh?.Vertices ?? sent.Vertices);
        device.Indices = mesh?.Indices ?? sent.Indices;

        var window = device.Viewport;
        effect.Projection = batch.Projection is { } projection
            ? projection
            : Matrix.CreateOrthographicOffCenter(0, window.Width, 0, window.Height, -1, 1);
        var tint = mesh == null ? Vector4.One : batch.Tint;
        effect.DiffuseColor = new(tint.X, tint.Y, tint.Z);
        effect.Alpha = tint.W;
        effect.Texture = Texture(batch.Texture);

        device.BlendState = batch.Blending switch { Blending.Mask => mask, Blending.Copy => BlendState.Opaque, _ => BlendState.AlphaBlend };
        device.SamplerStates[0] = (batch.Projection != null, batch.Texture.IsShared) switch
        {
            _ when batch.Blending == Blending.Copy => SamplerState.PointClamp,
            (true, true) => slantedSheetSampler,
            (true, false) => slantedSampler,
            (false, true) => sheetSampler,
            _ => sampler,
        };
        effect.CurrentTechnique.Passes[0].Apply();
        for (int first = 0; first < batch.IndexCount; first += MostIndices)
        {
            int count = Math.Min(MostIndices, batch.IndexCount - first);
            if ((waiting += count) > MostIndices)
            {
                Sdl.FinishSoftwareDrawing();
                waiting = count;
            }

            device.DrawIndexedPrimitives(PrimitiveType.TriangleList, 0, batch.FirstIndex + first + (mesh == null ? start : 0), count / 3);
        }

        DrawCalls++;
    }

    static SamplerState Sampler(bool sheet, bool slant) => new()
    {
        Filter = TextureFilter.Linear, AddressU = TextureAddressMode.Clamp, AddressV = TextureAddressMode.Clamp,
        MaxMipLevel = sheet ? Sheets.Levels - 1 : 0, MipMapLevelOfDetailBias = slant ? -0.5f : 0,
    };

    void Deliver(WorldMesh mesh)
    {
        if (mesh.List is not { VertexCount: > 0 } list) return;

        var pass = list.Passes[0];
        mesh.Vertices = new(device, SentTriangles.Layout, list.VertexCount, BufferUsage.WriteOnly);
        mesh.Vertices.SetData(list.VertexArray, 0, list.VertexCount);
        mesh.Indices = new(device, IndexElementSize.ThirtyTwoBits, pass.IndexCount, BufferUsage.WriteOnly);
        mesh.Indices.SetData(pass.IndexArray, 0, pass.IndexCount);
        mesh.Delivered();
    }

    Texture2D Texture(Pixels pixels)
    {
        if (pixels.IsTarget) return pixels.Texture ??= MakeTarget(pixels);

        pixels.Texture ??= new(device, pixels.Width, pixels.Height, pixels.Levels > 1, SurfaceFormat.Color);
        if (pixels.Copies is { } copies)
        {
            for (int level = 0; level < copies.Length; level++)
                pixels.Texture.SetData(level, null, copies[level], 0, Math.Max(1, pixels.Width >> level) * Math.Max(1, pixels.Height >> level));
            pixels.ForgetCopies();
        }

        if (pixels.Parts.Count > 0) SendParts(pixels);
        return pixels.Texture;
    }

    RenderTarget2D MakeTarget(Pixels pixels)
    {
        var target = new RenderTarget2D(device, pixels.Width, pixels.Height, pixels.Levels > 1, SurfaceFormat.Color, DepthFormat.None, 0,
            pixels.IsShared ? RenderTargetUsage.PreserveContents : RenderTargetUsage.DiscardContents);
        HiddenWindow.Keep(target);
        if (!pixels.IsShared) return target;

        // The margins between its pictures are never drawn.
        device.SetRenderTarget(target);
        device.Clear(XnaColour.Transparent);
        device.SetRenderTarget(null);
        return target;
    }

    /// <summary>Letters side by side go together: the journey takes longer than what it carries.</summary>
    static void SendParts(Pixels sheet)
    {
        Part[] parts = [.. sheet.Parts.Values.OrderBy(part => part.Top).ThenBy(part => part.Left)];
        sheet.Parts.Clear();
        for (int first = 0, next; first < parts.Length; first = next)
        {
            var (left, top, width, height, pixels) = parts[first];
            for (next = first + 1; next < parts.Length && (parts[next].Left, parts[next].Top, parts[next].Height) == (left + width, top, height); next++)
                width += parts[next].Width;
            if (next > first + 1) pixels = Joined(parts.AsSpan(first..next), width);
            Send(sheet, new(left, top, width, height, pixels));
        }
    }

    static uint[] Joined(ReadOnlySpan<Part> parts, int width)
    {
        var joined = SparePixels.Take(width * parts[0].Height);
        foreach (var part in parts)
        {
            for (int y = 0; y < part.Height; y++)
                part.Pixels.AsSpan(y * part.Width, part.Width).CopyTo(joined.AsSpan(y * width + part.Left - parts[0].Left));
            SparePixels.Give(part.Pixels);
        }

        return joined;
    }

    /// <summary>Sends a part of a sheet, and the same part of each smaller copy.</summary>
    static void Send(Pixels sheet, Part part)
    {
        var (left, top, width, height, pixels) = part;
        for (int level = 0; level < sheet.Levels; level++)
        {
            if (level > 0)
            {
                var larger = pixels;
                pixels = Pixels.Halved(larger, ref width, ref height);
                SparePixels.Give(larger);
            }

            sheet.Texture!.SetData(level, new(left >> level, top >> level, width, height), pixels, 0, width * height);
        }

        SparePixels.Give(pixels);
    }
}
