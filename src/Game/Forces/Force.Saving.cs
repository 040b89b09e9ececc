namespace Zorvik;

public partial class Force
{
    public string ToXML() => ToXMLForLog(false, true);

    public string ToXMLForLog(bool forLog, bool listShips) => throw new NotImplementedException();
}
