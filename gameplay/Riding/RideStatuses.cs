using Zproto;

namespace Orvex.ZGame;

static class RideStatuses
{
    /// <returns>what a state counts as on a mount; null if it is the same there</returns>
    public static EStatusSwitch? OnMount(this EActorState state) => state switch
    {
        EActorState.ActorStateDefault => EStatusSwitch.RideLandStateDefault,
        EActorState.ActorStateSkill => EStatusSwitch.RideLandStateSkill,
        EActorState.ActorStateJump => EStatusSwitch.RideLandStateJump,
        EActorState.ActorStateFall => EStatusSwitch.RideLandStateFall,
        _ => null,
    };
}
