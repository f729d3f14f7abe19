using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

[RegisterService]
public sealed class FunctionOpenCondition(FunctionOpenService functions) : ZCondition(EGlobalConditionType.GlobalConditionTypeFunctionOpen, 1)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid) =>
        functions.CheckFunctionOpen(parameters[0]);
}
