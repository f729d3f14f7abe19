/*
 * Runs the reaction to a blow while the actor is in the stiff state. OnEnter picks the component
 * that fits the kind of blow and starts it, the component does the showing, and OnExit ends it and
 * lets go of it. BehitType and StiffStage only pass on what that component holds.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Suffers a blow, in the way that fits its kind.</summary>
sealed class ZStateStiff() : ZState(EActorState.ActorStateStiff)
{
    /// <summary>How the blow before was suffered.</summary>
    public EBehitType OldBehitType { get; private set; }

    /// <summary>Null outside the state.</summary>
    public ZStateStiffBaseComp? Comp { get; private set; }

    public EBehitType BehitType => Comp?.StiffType ?? 0;

    public EStiffStage StiffStage => Comp?.StiffStage ?? 0;

    /// <summary>What shows a reaction. Nobody is seized after death.</summary>
    public static ZStateStiffBaseComp? ComponentFor(ZEntity host, EBehitType type, bool isDead) => type switch
    {
        EBehitType.BehitStiff or EBehitType.BehitStiffBack => host.GetComponent<ZStateStiffGroundComp>(),
        EBehitType.BehitStiffDown => host.GetComponent<ZStateStiffDownComp>(),
        EBehitType.BehitStiffAir => host.GetComponent<ZStateStiffAirComp>(),
        EBehitType.BehitStiffFlow => host.GetComponent<ZStateStiffFlowComp>(),
        EBehitType.BehitStiffThrowMove when !isDead => host.GetComponent<ZStateStiffThrowMoveComp>(),
        EBehitType.BehitStiffThrowEnd when !isDead => host.GetComponent<ZStateStiffThrowEndComp>(),
        _ => host.GetComponent<ZStateStiffBeHitComp>(),
    };

    public override void OnEnter(EActorState lastState)
    {
        // Comp is null after an OnExit, so the next blow picks by the kind that the host has then.
        Comp ??= ComponentFor(Host, (EBehitType)Host.GetAttr<int>(EAttrLocalType.EAttrStiffType), false);
        Comp?.Init(lastState);
    }

    public override void OnExit(EActorState toState)
    {
        if (Comp is not { } comp)
            return;
        // Must be read before UnInit, which sets StiffType to 0; checkPlayStiffAnim needs it when
        // one blow follows another.
        OldBehitType = comp.StiffType;
        comp.UnInit(toState);
        Comp = null;
    }
}
