/*
 * Asks the function service whether the function in the first parameter is open.
 */
using Halvor;
using Orvex.ZGame.DI;
using VeltEngine.Lua;
using Zproto;

namespace Orvex.ZGame;

[RegisterService]
public sealed class FunctionOpenCondition(IFunctionOpenService functions) : ZCondition(EGlobalConditionType.GlobalConditionTypeFunctionOpen, 1)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid) =>
        functions.CheckFunctionOpen(parameters[0]);

    /// <summary>
    /// The message gets the function's name; an id without a table row gives no values.
    /// </summary>
    protected override LuaTable? TipsOf(ConditionParameters parameters) =>
        FunctionTableBase.Rows.TryGetValue(parameters[0], out var row, false) ? Tips("val", row.Name) : null;
}
