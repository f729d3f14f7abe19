/*
 * Takes in conditions by type and names their event type.
 */
using Zproto;

namespace Orvex.ZGame;

public interface IConditionMgr
{
    void AddConditionCheck(EGlobalConditionType type, IZCondition condition);

    EConditionEventType GetConditionEventType(EGlobalConditionType type);
}
