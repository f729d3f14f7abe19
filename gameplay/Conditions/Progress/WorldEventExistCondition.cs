/*
 * Asks the event service whether the world event with the id in the first parameter exists at
 * present.
 */
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

[RegisterService]
public sealed class WorldEventExistCondition(IWorldEventService events) : ZCondition(EGlobalConditionType.GlobalConditionTypeWorldEventExist, 1)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid) =>
        events.CheckWorldEventIdExist((uint)parameters[0]);
}
