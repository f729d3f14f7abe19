/*
 * Hands the game's check the condition's type, the quest and the state as a number.
 */
using Halvor.Table;

namespace Weftwright.Logic;

public partial class EPFlowConditionTaskState
{
    public override WritableInt32Array GetConditionArray() => Values(taskStateRes!.taskId, (int)taskStateRes.state);
}
