namespace Zorvik;

public partial class Force
{
    public Force(Force force, bool deep) => throw new NotImplementedException();
    public Force Clone() => throw new NotImplementedException();
}
