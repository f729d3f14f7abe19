/*
 * Checks a specialization, given as group and level, against the profession service, but only if
 * the formula table has such a row.
 */
using Halvor;
using Orvex.ZGame.DI;
using VeltEngine.Lua;
using Zproto;

namespace Orvex.ZGame;

[RegisterService]
public sealed class LifeProSpecializationCondition(ILifeProfessionService professions) : ZCondition(EGlobalConditionType.GlobalConditionTypeLifeProSpecializationLevel, 2)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid) =>
        RowOf(parameters) != null && professions.CheckLifeProfessionSpecMeetLevel(parameters[0], parameters[1]);

    protected override LuaTable? TipsOf(ConditionParameters parameters) => RowOf(parameters) is { } row ? Tips("name", row.Name, parameters[1]) : null;

    /// <summary>
    /// Group and level are not the key, so the whole table is searched; of several matches the last
    /// one counts.
    /// </summary>
    static LifeFormulaTableBase? RowOf(ConditionParameters parameters)
    {
        LifeFormulaTableBase? last = null;
        foreach (var (_, row) in LifeFormulaTableBase.Rows)
            if (row.GroupId == parameters[0] && row.Level == parameters[1])
                last = row;
        return last;
    }
}
