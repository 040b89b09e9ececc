using Zorvik.Engine;

namespace Zorvik;

/// <summary>How long a patrol guards its target, and with how many units.</summary>
public sealed class AirOperationRaidTargetWindowLRCAP : AirOperationRaidTargetWindowComponent
{
    public override void UpdateView() => this.Show(false);
}
