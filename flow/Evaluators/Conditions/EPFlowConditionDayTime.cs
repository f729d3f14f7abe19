/*
 * Hands the game's check the condition's type, then start time, then end time.
 */
using Halvor.Table;

namespace Weftwright.Logic;

public partial class EPFlowConditionDayTime
{
    public override WritableInt32Array GetConditionArray() => Values(dayTimeRes!.startTime, dayTimeRes.endTime);
}
