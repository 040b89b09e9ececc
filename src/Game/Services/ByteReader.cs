using System.Text;

namespace Zorvik;

/// <summary>Reads the lines of a text table and the separated, perhaps quoted values of its records.</summary>
public sealed class ByteReader
{
    readonly byte[] buffer;
    readonly List<string> values = [];
    readonly StringBuilder record = new();

    int offset;

    public ByteReader(byte[] bytes)
    {
        buffer = bytes;
        // Some editors put a mark before the first character, which would then belong to the first value.
        if (buffer.AsSpan().StartsWith(Encoding.UTF8.Preamble)) offset = Encoding.UTF8.Preamble.Length;
    }

    public bool canRead => offset < buffer.Length;

    /// <summary>The next line without its end; null at the end of the bytes.</summary>
    public string? ReadLine(bool skipEmptyLines = true)
    {
        while (skipEmptyLines && canRead && buffer[offset] < ' ') offset++;
        if (!canRead) return null;

        var rest = buffer.AsSpan(offset);
        int length = rest.IndexOfAny((byte)'\r', (byte)'\n');
        if (length < 0) length = rest.Length;
        offset += length + 1;
        return Encoding.UTF8.GetString(rest[..length]);
    }

    /// <summary>
    /// The values of the next record; null at the end of the bytes. The list is valid until the next call.
    /// </summary>
    public List<string>? ReadCSV(char separator)
    {
        values.Clear();
        record.Clear();
        int valueStart = 0;
        int quoteOffset = 0;
        bool isQuoted = false;

        while (true)
        {
            int lineOffset = offset;
            // A quoted value may run over several lines, empty ones included.
            string? line = ReadLine(skipEmptyLines: !isQuoted)?.Replace("\\n", "\n");
            if (line == null) break;

            if (isQuoted) record.Append('\n');
            int lineStart = record.Length;
            record.Append(line);

            for (int i = 0; i < line.Length; i++)
            {
                if (line[i] == separator && !isQuoted)
                {
                    AddValue(valueStart, lineStart + i);
                    valueStart = lineStart + i + 1;
                }
                else if (line[i] == '"' && !isQuoted)
                {
                    isQuoted = true;
                    quoteOffset = lineOffset;
                    valueStart = lineStart + i + 1;
                }
                else if (line[i] == '"')
                {
                    bool isLast = i + 1 == line.Length;
                    if (!isLast && line[i + 1] == '"')
                    {
                        i++;
                        continue;
                    }

                    AddValue(valueStart, lineStart + i, isQuoted: true);
                    if (isLast) return values;

                    isQuoted = false;
                    if (line[i + 1] != separator) continue;
                    i++;
                    valueStart = lineStart + i + 1;
                }
            }

            if (valueStart >= record.Length) return values;
            if (isQuoted) continue;

            AddValue(valueStart, record.Length);
            return values;
        }

        if (isQuoted) Debugger.LogError($"A quote opened in line {LineAt(quoteOffset)} is never closed: the rest is not read.");
        return null;
    }

    void AddValue(int start, int end, bool isQuoted = false)
    {
        string value = record.ToString(start, end - start);
        values.Add(isQuoted ? value.Replace("\"\"", "\"") : value);
    }

    int LineAt(int position)
    {
        // The position may stand before the line ends that a skipping read passes over.
        while (position < buffer.Length && buffer[position] < ' ') position++;
        return 1 + buffer.AsSpan(0, position).Count((byte)'\n');
    }
}
