using System.Text;

namespace Zorvik;

// Until strikes write themselves.
static class StrikeToCome
{
    public static void WriteXML(this AirStrike strike, StringBuilder xml, bool shortVersion) => throw new NotImplementedException();
}
