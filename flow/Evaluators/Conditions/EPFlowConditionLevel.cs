/*
 * Hands the game's check the condition's type, then the lowest and highest level.
 */
using Halvor.Table;

namespace Weftwright.Logic;

public partial class EPFlowConditionLevel
{
    public override WritableInt32Array GetConditionArray() => Values(conditionLevelRes!.minLevel, conditionLevelRes.maxLevel);
}
