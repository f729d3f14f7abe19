using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Stands by the water with a rod. The player's own stages belong to <see cref="PlayerFishingSystem"/>.</summary>
sealed class ZStateFishing() : ZState(EActorState.ActorStateFishing)
{
    public override void OnEnter(EActorState lastState)
    {
        if (Host.PureComponents.Has<CharFishingStageComponent>())
            GlobalBroker.GetPublisher<CharEnterFishingState>().Publish(new(Host));
    }

    public override void OnExit(EActorState toState)
    {
        if (Host.PureComponents.Has<CharFishingStageComponent>())
            GlobalBroker.GetPublisher<CharExitFishingState>().Publish(new(Host));
    }
}
