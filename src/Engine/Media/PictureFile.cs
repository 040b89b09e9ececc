namespace Zorvik.Engine;

/// <summary>The file of a picture for its decoder, which would search a shortened one for its end forever.</summary>
sealed class PictureFile(string path) : FileStream(path, FileMode.Open, FileAccess.Read)
{
    public override long Seek(long offset, SeekOrigin origin) =>
        base.Seek(offset, origin) is var place && place <= Length ? place : throw new EndOfStreamException($"{Name} has lost its end.");
}

/// <summary>The same for a file that was never on the disk.</summary>
sealed class PictureBytes(byte[] file) : MemoryStream(file)
{
    public override long Seek(long offset, SeekOrigin origin) =>
        base.Seek(offset, origin) is var place && place <= Length ? place : throw new EndOfStreamException("The picture has lost its end.");
}
