/*
 * Holds the player in the state of a blow while a component plays the reaction. OnEnter chooses it
 * by the host's EAttrStiffType and starts it; OnExit ends it. The state may be left when the
 * component is finished or a step may cut in, and leads on to death or the default state. If the
 * type comes to ask for another component, OnUpdate forces the state anew.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Suffers a blow. The server begins it.</summary>
public sealed class PlayerCtrlStiff : PlayerCtrlBase
{
    /// <summary>
    /// Kept from OnEnter, so that OnExit ends the one that was started, even if the type has
    /// changed since.
    /// </summary>
    CtrlStiffBaseComp ctrlComponent_ = null!;

    /// <summary>What plays a reaction. Nobody is seized after death.</summary>
    public static CtrlStiffBaseComp ComponentFor(ZEntity host, EBehitType type, bool isDead) => type switch
    {
        EBehitType.BehitStiff or EBehitType.BehitStiffBack => host.GetComponent<CtrlStiffGroundComp>()!,
        EBehitType.BehitStiffDown => host.GetComponent<CtrlStiffDownComp>()!,
        EBehitType.BehitStiffAir => host.GetComponent<CtrlStiffAirComp>()!,
        EBehitType.BehitStiffFlow => host.GetComponent<CtrlStiffFlowComp>()!,
        EBehitType.BehitStiffThrowMove when !isDead => host.GetComponent<CtrlStiffThrowMoveComp>()!,
        EBehitType.BehitStiffThrowEnd when !isDead => host.GetComponent<CtrlStiffThrowEndComp>()!,
        _ => host.GetComponent<CtrlStiffBeHitComp>()!,
    };

    /// <summary>
    /// Asked as for the living, so that being seized or thrown gets its own component. Kinds that
    /// share one, such as BehitStiff and BehitStiffBack, don't restart the state.
    /// </summary>
    CtrlStiffBaseComp Reaction => ComponentFor(Host, (EBehitType)Host.GetAttr<int>(EAttrLocalType.EAttrStiffType), false);

    /// <summary>Whether the player may act again, in one way or another.</summary>
    public static bool IsOpenFor(ZEntity host, EStiffInterruptStage way) => ((EStiffInterruptStage)host.GetAttr<int>(EAttrLocalType.EAttrStiffCanInterrupt) & way) != 0;

    /// <summary>
    /// A blow in the water belongs to PlayerCtrlSwimStiff, which accepts just what is refused here.
    /// </summary>
    public override ECheckEnterResult CanEnterFrom(EActorState fromState) =>
        fromState == EActorState.ActorStateSwim ? ECheckEnterResult.EFailed : ECheckEnterResult.ESuccess;

    public override void OnEnter(EActorState fromState)
    {
        base.OnEnter(fromState);
        ctrlComponent_ = Reaction;
        ctrlComponent_.Init(fromState);
    }

    /// <summary>The kind of the blow may become known after the state.</summary>
    public override void OnUpdate(float deltaTime)
    {
        if (ctrlComponent_ != Reaction)
            CtrlComp.ForceSwitchState(EActorState.ActorStateStiff);
    }

    /// <summary>
    /// A window for a dodge alone doesn't end the state here; it takes the one for a step.
    /// </summary>
    public override bool CheckExit(float deltaTime) => ctrlComponent_.IsStiffFinished || IsOpenFor(Host, EStiffInterruptStage.EStiffEndInterruptByMove);

    public override EActorState GetNextState() =>
        (EActorState)Host.GetAttrState() == EActorState.ActorStateDead ? EActorState.ActorStateDead : EActorState.ActorStateDefault;

    public override void OnExit(EActorState toState)
    {
        ctrlComponent_.UnInit(toState);
        // The window stands on the host and would otherwise outlast the state, so that IsOpenFor
        // still found it open.
        Host.SetAttr(EAttrLocalType.EAttrStiffCanInterrupt, (int)EStiffInterruptStage.EUninterruptible);
        base.OnExit(toState);
    }
}
