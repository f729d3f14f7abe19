/*
 * Turns input events of the world into changes of state, attributes and components. ListenToInput
 * registers the handlers and IgnoreInput takes them back by way of handlers_. Many handlers do
 * nothing while the component is disabled or the player rides without control. A jump, dash or
 * weapon change that is refused now is handed to Remember, which caches the key for a short time.
 */
using Zproto;

namespace Orvex.ZGame;

// What the player presses reaches this component as events of the world.
partial class PlayerCtrlComp
{
    const int ShimmyPrompt = 4, LastShimmyPrompt = 6, ShimmyFunction = 3;

    /// <summary>
    /// Unregistering needs the very handler that was registered, and most of them are made on the
    /// spot.
    /// </summary>
    readonly List<(EEventLocalType Type, IEventHandler Handler)> handlers_ = [];

    /// <summary>
    /// True while he rides without steering.
    /// </summary>
    bool IsMounting => Host.IsRiding && !Host.IsRidingControl;

    /// <summary>
    /// Call IgnoreInput before calling this again, else a second set of handlers is registered.
    /// </summary>
    void ListenToInput()
    {
        var world = ZWorld.Instance;
        Add(EEventLocalType.InputMove, new ZEventHandler<Vector2>(_ => onInputMove()), world.RegWorldEvent);
        Add(EEventLocalType.InputJump, new ZEventHandler<bool>(onInputJump), world.RegWorldEvent);
        Add(EEventLocalType.InputDash, new ZEventHandler<bool>(onInputDash), world.RegWorldEvent);
        Add(EEventLocalType.InputFlow, new ZEventHandler<bool>(isEnter => onInputState(EActorState.ActorStateFlow, isEnter)), world.RegWorldEvent);
        Add(EEventLocalType.InputGlide, new ZEventHandler<bool>(isEnter => onInputState(EActorState.ActorStateGlide, isEnter)), world.RegWorldEvent);
        Add(EEventLocalType.QTESucess, new ZEventHandler<int>(onQTESuccess), world.RegWorldEvent);
        Add(EEventLocalType.InputMultAction, new ZEventHandler<bool>(onInputMultAction), world.RegWorldEvent);
        // A photo of oneself suspends the controls just as a shared action does.
        Add(EEventLocalType.InputSelfPhoto, new ZEventHandler<bool>(onInputMultAction), world.RegWorldEvent);
        Add(EEventLocalType.InputAutoMove, new ZEventHandler<bool, EAutoMoveType, Vector3, Vector3>(onInputAutoMoveEvent), world.RegWorldEvent);
        Add(EEventLocalType.InputDrop, new ZEventHandler(onInputDrop), world.RegWorldEvent);
        Add(EEventLocalType.InputSkill, new ZEventHandler<int, SkillControlData?, bool, bool>(onInputSkill), world.RegWorldEvent);
        Add(EEventLocalType.InputSkillUsedForce, new ZEventHandler<int, SkillControlData?, bool, bool>(onInputSkillForceUsed), world.RegWorldEvent);
        Add(EEventLocalType.InputTempSkill, new ZEventHandler<long, int, int, Vector3>(onInputTempSkillEvent), world.RegWorldEvent);
        Add(EEventLocalType.InputFishing, new ZEventHandler<bool>(onInputFishing), world.RegWorldEvent);
        Add(EEventLocalType.InputInteraction, new ZEventHandler<bool>(onInputInteraction), world.RegWorldEvent);
        Add(EEventLocalType.InputWeaponChanged, new ZEventHandler(onInputChangeWeapon), world.RegWorldEvent);

        // T keeps the exact handler type, by which the fitting overload of RegWorldEvent is
        // chosen; the list needs only the interface.
        void Add<T>(EEventLocalType type, T handler, Action<EEventLocalType, T> register) where T : IEventHandler
        {
            register(type, handler);
            handlers_.Add((type, handler));
        }
    }

    void IgnoreInput()
    {
        foreach (var (type, handler) in handlers_)
            ZWorld.Instance.UnregWorldEvent(type, handler);
        handlers_.Clear();
    }

    void onInputMove()
    {
        if (!Enabled || IsMounting)
            return;
        // Comes before the check of the action, so steering by hand ends path finding even when
        // the action goes on.
        ZPathFindingMgr.Stop();
        // Some actions go on while the player walks.
        if (Host.Model?.GetAttrActionIsMovable() == true)
            return;
        // The result does not matter: a fixed emote ends even if the state stays as it is.
        TrySwitchState(EActorState.ActorStateDefault);
        EndFixedEmote();
    }

    void onInputJump(bool trigger)
    {
        if (!Enabled || IsMounting || Host.GetAttrRideMagneticQueueId() > 0)
            return;
        EndFixedEmote();
        if (trigger)
        {
            // Has to precede the switch, because it judges the next jump by the state that the
            // player is still in.
            ShowShimmyPrompt();
            // Asked apart from the switch, so that the move type is stored before the jump begins,
            // and only for a jump that is allowed.
            if (CanEnterState(EActorState.ActorStateJump) == ECheckEnterResult.ESuccess)
            {
                Host.SetAttr(EAttrLocalType.EEnterJumpMoveType, (int)Host.GetLocalAttrVirtualMoveType());
                ForceSwitchState(EActorState.ActorStateJump);
            }
            else
                Remember(ECachedInputKeyType.Jump, 3);
        }
        // Cleared last, so it is still set while the jump above begins. Press and release both
        // clear it, so one prompt serves one key.
        Host.SetAttr(EAttrLocalType.EParkourQTEState, false);
    }

    void onInputDash(bool trigger)
    {
        if (!Enabled || IsMounting)
            return;
        EndFixedEmote();
        var move = Host.MoveCtrl!;
        // In a parkour run the dash key means a jump, and its release means nothing.
        if (Host.GetLocalAttrVirtualMoveType() == EMoveType.MoveParkourRun)
        {
            if (!trigger || CurrentState != EActorState.ActorStateDefault)
                return;
            HideShimmyPrompt();
            // Set before the switch, so that the jump component knows of the dash when the jump
            // state is tried.
            Host.GetComponent<CtrlJumpComp>()!.SetInputDash();
            TrySwitchState(EActorState.ActorStateJump);
        }
        else if (!trigger)
            move.UnholdDashing();
        else if (Host.IsRiding)
            move.HoldDashing();
        else if (TrySwitchState(EActorState.ActorStateRush))
            move.HoldDashing();
        else
        {
            // Acts only on a player who is thrown down or falling from a blow; the key is
            // remembered either way.
            RiseQuickly();
            Remember(ECachedInputKeyType.Rush, 2);
        }
    }

    void onInputState(EActorState state, bool isEnter)
    {
        if (!Enabled)
            return;
        // Letting go counts only while that state still runs; a late release does not throw the
        // player out of another one.
        if (isEnter)
            TrySwitchState(state);
        else if (CurrentState == state)
            ForceSwitchState(EActorState.ActorStateFall);
    }

    /// <summary>Meanwhile the player's character is moved by the action.</summary>
    void onInputMultAction(bool isEnter)
    {
        if (isEnter)
            Host.SetLocalAttrVirtualMoveType(EMoveType.MoveIdle);
        // There is no check of Enabled above, since the end of the action arrives while the
        // component is disabled.
        Enabled = !isEnter;
    }

    void onInputAutoMoveEvent(bool isEnter, EAutoMoveType type, Vector3 pos, Vector3 dir)
    {
        // Holds for the end as well as for the beginning.
        if (CurrentState != EActorState.ActorStateDefault)
            return;
        var auto = Host.GetComponent<CtrlAutoMoveComp>()!;
        // Its end takes back the order that it had.
        if (auto.IsInitialized)
            auto.UnInit(EActorState.ActorStateDefault);
        // Written after the old run has ended, which would wipe them, and before Use starts the
        // component on the new order.
        Host.SetAttr(EAttrLocalType.EAutoMoveType, isEnter ? (int)type : (int)EAutoMoveType.ENone);
        Host.SetAttr(EAttrLocalType.EAutoMoveTargetPos, isEnter ? pos : Vector3.Zero);
        Host.SetAttr(EAttrLocalType.EAutoMoveTargetDir, isEnter ? dir : Vector3.Zero);
        // Automatic movement and the player's own are exclusive: one side is ended whenever the
        // other is started.
        Use(auto, isEnter);
        Use(Host.MoveCtrl, !isEnter);
        Use(Host.GetComponent<CtrlWayPointComp>(), !isEnter);
    }

    void onInputDrop()
    {
        if (CurrentState == EActorState.ActorStatePedalWall)
            TrySwitchState(EActorState.ActorStateFall);
    }

    void onInputFishing(bool trigger)
    {
        // Press and release are both passed on, but only while he fishes.
        if (!Enabled || CurrentState != EActorState.ActorStateFishing)
            return;
        using var writer = AttrComponentUtil.GetWriterNotifyNow<PlayerFishingInputComponent>(Host);
        writer.Value.IsPressed = trigger;
    }

    void onInputInteraction(bool isEnter)
    {
        // The end is heeded only if the interaction has not already given way to another state.
        if (isEnter)
            ForceSwitchState(EActorState.ActorStateInteraction);
        else if (CurrentState == EActorState.ActorStateInteraction)
            ForceSwitchState(EActorState.ActorStateDefault);
    }

    /// <summary>A face that the player keeps lasts until the next step.</summary>
    void EndFixedEmote()
    {
        // Whoever smiles for a photo goes on while he turns.
        if (!CameraFrameCtrl.IsCameraState && Host.Model is { } model && model.GetAttrEmoteInfoInFixedEmote())
            model.SetAttrEmoteInfo(0);
    }

    static void Use(ZCtrlComponent? comp, bool isUsed)
    {
        if (comp == null)
            return;
        // Ending it first gives a fresh start and keeps Init from running twice on one component.
        // With isUsed false it stays ended.
        if (comp.IsInitialized)
            comp.UnInit(EActorState.ActorStateDefault);
        if (isUsed)
            comp.Init(EActorState.ActorStateDefault);
    }
}
