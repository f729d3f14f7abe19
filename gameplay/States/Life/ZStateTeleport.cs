using Orvex.ZAnim;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Others stand still at once while they are put elsewhere.</summary>
sealed class ZStateTeleport() : ZState(EActorState.ActorStateTelePort)
{
    public override void OnEnter(EActorState lastState)
    {
        if (!Host.IsPlayer)
            Play(EAnimBase.EIdle, fadeDuration: 0);
    }
}
