/*
 * Hands the game's check the condition's type, then the profession, then its level.
 */
using Halvor.Table;

namespace Weftwright.Logic;

public partial class EPFlowConditionLifeProfessionLevel
{
    public override WritableInt32Array GetConditionArray() => Values(lifeProfessionLevelRes!.lifeProfessionId, lifeProfessionLevelRes.level);
}
