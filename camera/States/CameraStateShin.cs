using Zproto;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

/// <summary>Accompanies somebody who climbs. It has no place among the camera's states: whoever adds it says which.</summary>
public sealed class CameraStateShin(ECameraState state) : CameraStateReturning(state)
{
    protected override void InitTransitions() => AddTransition(ECameraState.Default, static context => context.PlayerState != EActorState.ActorStateClimb);
}
