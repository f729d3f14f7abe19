using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

[RegisterService]
public sealed class LifeProSpecializationCondition(LifeProfessionService professions) : ZCondition(EGlobalConditionType.GlobalConditionTypeLifeProSpecializationLevel, 2)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid) =>
        professions.CheckLifeProfessionSpecMeetLevel(parameters[0], parameters[1]);
}
