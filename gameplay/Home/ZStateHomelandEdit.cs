using Orvex.ZAnim;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Stands by while the home is furnished.</summary>
sealed class ZStateHomelandEdit() : ZState(EActorState.ActorStateHomelandEdit)
{
    public override void OnEnter(EActorState lastState) => Play(EAnimBase.EIdle);
}
