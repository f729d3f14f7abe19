using Halvor.Table;
using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>Makes the conditions known, and checks them for scripts.</summary>
[RegisterService]
public sealed class ConditionMgrService
{
    readonly ZConditionMgr manager;

    public ConditionMgrService(IEnumerable<IZCondition> conditions, ZConditionMgr manager)
    {
        this.manager = manager;
        foreach (var condition in conditions)
            manager.AddConditionCheck(condition.ConditionType, condition);
    }

    public bool CheckConditions(Int32Table list, long uuid) => manager.CheckConditions(list, uuid, false);
}
