/*
 * Hands the game's check the condition's type, the quest, its step and the step's state as a
 * number.
 */
using Halvor.Table;

namespace Weftwright.Logic;

public partial class EPFlowConditionTaskStepState
{
    public override WritableInt32Array GetConditionArray() => Values(taskStepStateRes!.taskId, taskStepStateRes.taskStepId, (int)taskStepStateRes.taskStepState);
}
