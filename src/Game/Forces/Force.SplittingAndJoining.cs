namespace Zorvik;

public partial class Force
{
    public bool MayMerge() => throw new NotImplementedException();
}
