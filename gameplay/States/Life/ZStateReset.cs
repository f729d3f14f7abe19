using Orvex.ZAnim;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Waits where it began.</summary>
sealed class ZStateReset() : ZState(EActorState.ActorStateReset)
{
    public override void OnEnter(EActorState lastState) => Play(Host.GetLocalAttrInBattleShow() ? EAnimBase.EBattleIdle : EAnimBase.EIdle);
}
