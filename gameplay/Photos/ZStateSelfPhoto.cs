using Zproto;

namespace Orvex.ZGame;

/// <summary>Poses for a picture of himself, and can step aside meanwhile.</summary>
sealed class ZStateSelfPhoto() : ZState(EActorState.ActorStateSelfPhoto)
{
    public override void OnEnter(EActorState lastState)
    {
        Host.GetComponent<ZStateSelfPhotoComp>()?.Init(lastState);
        StartMover(Host.GetComponent<ZStateEightDirMoveComp>(), lastState);
    }

    public override void OnExit(EActorState toState)
    {
        Host.GetComponent<ZStateSelfPhotoComp>()?.UnInit(toState);
        EndMover(toState);
    }
}
