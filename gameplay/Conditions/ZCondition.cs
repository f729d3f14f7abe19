using Halvor.Table;
using Zproto;

namespace Orvex.ZGame;

/// <summary>What all kinds of conditions have in common. A row that lacks parameters is not met.</summary>
public abstract class ZCondition(EGlobalConditionType type, int least, EConditionEventType scope = EConditionEventType.World) : IZCondition
{
    public EGlobalConditionType ConditionType => type;

    public EConditionEventType ConditionEventType => scope;

    protected static PlayerEnt? Player => ZEntityMgr.Instance.PlayerEnt;

    public bool Check(TableArray<int> row, long uuid, int first) =>
        new ConditionParameters(row, first + 1) is var parameters && parameters.Count >= least && IsMet(parameters, uuid);

    /// <param name="uuid">whom the condition is about</param>
    protected abstract bool IsMet(ConditionParameters parameters, long uuid);
}
