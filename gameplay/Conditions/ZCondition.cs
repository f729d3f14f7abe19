/*
 * Cuts the parameters of one condition out of a table row and hands them to the subclass, to judge
 * them or to fill the failure message. Both ways first require the least number of parameters, so
 * a subclass may read that many without a test but must check Count before reading more.
 */
using Halvor.Table;
using VeltEngine.Lua;
using Zproto;

namespace Orvex.ZGame;

/// <summary>What all kinds of conditions have in common. A row that lacks parameters is not met.</summary>
public abstract class ZCondition(EGlobalConditionType type, int least, EConditionEventType scope = EConditionEventType.World) : IZCondition
{
    public EGlobalConditionType ConditionType => type;

    public EConditionEventType ConditionEventType => scope;

    protected static PlayerEnt? Player => ZEntityMgr.Instance.PlayerEnt;

    /// <summary>
    /// Parameters begin after the type: with first at 0, parameter 0 is row[1].
    /// </summary>
    public bool Check(TableArray<int> row, long uuid, int first) =>
        new ConditionParameters(row, first + 1) is var parameters && parameters.Count >= least && IsMet(parameters, uuid);

    public LuaTable? TipsOf(TableArray<int> row, int first) =>
        new ConditionParameters(row, first + 1) is var parameters && parameters.Count >= least ? TipsOf(parameters) : null;

    /// <param name="uuid">whom the condition is about</param>
    protected abstract bool IsMet(ConditionParameters parameters, long uuid);

    protected virtual LuaTable? TipsOf(ConditionParameters parameters) => null;

    /// <summary>
    /// Each call makes a new table, which the caller has to dispose of.
    /// </summary>
    protected static LuaTable Tips<T>(string name, T value)
    {
        var tips = LuaClient.GetMainState().NewTable<LuaTable>();
        tips.Set(name, value);
        return tips;
    }

    protected static LuaTable Tips(string name, string value, int level)
    {
        var tips = Tips(name, value);
        tips.Set("level", level);
        return tips;
    }
}
