using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

/// <summary>May still be helped up by others here.</summary>
[RegisterService]
public sealed class BeReviveSceneCondition() : ZCondition(EGlobalConditionType.GlobalConditionTypeBeReviveScene, 0)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid) => ZInteractionMgr.Instance.IsReviveCntEnough(Player);
}
