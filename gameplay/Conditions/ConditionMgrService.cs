/*
 * Registers each injected condition under its own ConditionType on initialization, and hands lists
 * from scripts on to ZConditionMgr.
 */
using Halvor.Table;
using Orvex.ZGame.DI;
using VeltEngine.Container;

namespace Orvex.ZGame;

/// <summary>Makes the conditions known, and checks them for scripts.</summary>
[RegisterService]
public sealed class ConditionMgrService(IEnumerable<IZCondition> conditions, IConditionMgr manager) : IInitializable
{
    public void Initialize()
    {
        foreach (var condition in conditions)
            manager.AddConditionCheck(condition.ConditionType, condition);
    }

    public bool CheckConditions(Int32Table list, long uuid) => ZConditionMgr.Instance.CheckConditions(list, uuid, false);
}
