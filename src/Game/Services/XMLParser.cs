using System.Xml;

namespace Zorvik;

/// <summary>
/// Reads one kind of saved element: finds or builds what the element stands for, which then takes over what it tells.
/// An element that no reader knows is passed over.
/// </summary>
public class XMLParser
{
    /// <summary>False, and nothing done, for an element of another kind.</summary>
    public virtual bool Parse(XmlNode element) => true;

    /// <summary>Opens a text from outside.</summary>
    public static XmlReader ReaderOf(TextReader text) => new SafeReader(text);

    /// <summary>The root element of a text from outside.</summary>
    public static XmlElement RootOf(TextReader text)
    {
        using var reader = ReaderOf(text);
        var document = new XmlDocument();
        document.Load(reader);
        return document.DocumentElement!;
    }

    // A text may not name files to read along, nor nest elements until the memory is full.
    sealed class SafeReader : XmlTextReader
    {
        const int DeepestElement = 32;

        public SafeReader(TextReader text) : base(text)
        {
            DtdProcessing = DtdProcessing.Prohibit;
            XmlResolver = null;
            WhitespaceHandling = WhitespaceHandling.None;
        }

        public override bool Read()
        {
            bool isThere = base.Read();
            return Depth <= DeepestElement ? isThere : throw new XmlException($"An element lies more than {DeepestElement} levels deep.");
        }
    }
}
