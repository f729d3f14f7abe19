/*
 * Asks the profession service whether the profession in the first parameter has reached the level
 * in the second; an id missing from the table fails first.
 */
using Halvor;
using Orvex.ZGame.DI;
using VeltEngine.Lua;
using Zproto;

namespace Orvex.ZGame;

[RegisterService]
public sealed class LifeProfessionLevelCondition(ILifeProfessionService professions) : ZCondition(EGlobalConditionType.GlobalConditionTypeLifeProfessionLevel, 2)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid) =>
        LifeProfessionTableBase.Rows.TryGetValue(parameters[0], out _, false) && professions.CheckLifeProfessionMeetLevel(parameters[0], parameters[1]);

    /// <summary>
    /// The message gets the profession's name and the level asked for.
    /// </summary>
    protected override LuaTable? TipsOf(ConditionParameters parameters) =>
        LifeProfessionTableBase.Rows.TryGetValue(parameters[0], out var row, false) ? Tips("name", row.Name, parameters[1]) : null;
}
