/*
 * Player state for fishing that announces its start and end through global messages, so that
 * others can react without knowing this class.
 */
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Stands by the water with a rod. The server begins and ends it.</summary>
public sealed class PlayerCtrlFishing : PlayerCtrlBase
{
    public override EStatusSwitch SwitchCheckStatus => EStatusSwitch.ActorStateFishing;

    /// <summary>
    /// From the default and born states entry fails outright; from others AskStatus decides.
    /// </summary>
    public override ECheckEnterResult CanEnterFrom(EActorState fromState) =>
        fromState is EActorState.ActorStateDefault or EActorState.ActorStateBorn ? ECheckEnterResult.EFailed : AskStatus();

    public override void OnEnter(EActorState fromState)
    {
        base.OnEnter(fromState);
        GlobalBroker.GetPublisher<PlayerEnterFishingState>().Publish(new());
    }

    public override void OnExit(EActorState toState)
    {
        base.OnExit(toState);
        GlobalBroker.GetPublisher<PlayerExitFishingState>().Publish(new());
        // Emptying the skeleton takes the rod off the model on the way out.
        Host.Model?.SetAttr(EAttrModelType.EModelCMountFishingRod, "");
    }
}
