using Orvex.ZAnim;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Others stand still at once while they are put elsewhere. Riders stay in the saddle.</summary>
sealed class ZStateTeleport() : ZState(EActorState.ActorStateTelePort)
{
    public override void OnEnter(EActorState lastState)
    {
        if (!Host.IsPlayer && !Host.IsRiding)
            Play(EAnimBase.EIdle, fadeDuration: 0);
    }
}
