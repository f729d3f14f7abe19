/*
 * Turns the player's inputs into messages for scripts that wait for them. OnRegEventByTypeId
 * subscribes a handler with ZWorld on the first request and sets a flag in eventDic_. The handlers
 * built in the constructor go through Tell or onInputSkill, which send to Lua while the flag is
 * set. OnUnregEventByTypeId clears the flag and leaves the handler; ForgetInputs takes the
 * handlers off and empties the dictionary.
 */
using Orvex.ZGame;

namespace Orvex.ZUi;

// A guide goes on when the player has done what it asks for. Scripts name the kinds of input that they wait for.
partial class SteerMgr
{
    const string Done = "GUIDE_INPUT_EVENT";

    /// <summary>By kind: whether scripts want to hear of it now. A handler stays once it is registered.</summary>
    readonly Dictionary<EEventLocalType, bool> eventDic_ = [];
    /// <summary>
    /// Kept in fields because unregistering hands ZWorld the same object that was registered.
    /// </summary>
    readonly ZEventHandler<Vector2> onInputMoveEvent_, camRotationEvent_;
    readonly ZEventHandler<bool> onInputJumpEvent_, onInputDashEvent_, onInputFlowEvent_, onInputGlideEvent_, onInputSwimSprintEvent_;
    readonly ZEventHandler<float> camZoomEvent_;
    readonly ZEventHandler<int, SkillControlData?, bool, bool> onInputSkillEvent_;
    readonly ZEventHandler<long> onEnterRideEvent_;
    readonly ZEventHandler dimensionLayerChange_;

    public SteerMgr()
    {
        onInputMoveEvent_ = new(_ => Tell(EEventLocalType.InputMove));
        camRotationEvent_ = new(_ => Tell(EEventLocalType.InputRotation));
        // A press comes with true and is told; a release is dropped in Tell.
        onInputJumpEvent_ = new(isPressed => Tell(EEventLocalType.InputJump, isPressed));
        onInputDashEvent_ = new(_ => Tell(EEventLocalType.InputDash));
        onInputFlowEvent_ = new(_ => Tell(EEventLocalType.InputFlow));
        onInputGlideEvent_ = new(_ => Tell(EEventLocalType.InputGlide));
        onInputSwimSprintEvent_ = new(_ => Tell(EEventLocalType.InputSwimSprint));
        // A zoom value of 0 goes untold.
        camZoomEvent_ = new(value => Tell(EEventLocalType.InputZoom, value != 0));
        onInputSkillEvent_ = new(onInputSkill);
        // Told when the id in the event is the player's own.
        onEnterRideEvent_ = new(rider => Tell(EEventLocalType.EnterRide, rider == ZEntityMgr.Instance.PlayerUuid));
        dimensionLayerChange_ = new(() => Tell(EEventLocalType.DimensionLayerChange));
    }

    public void OnRegEventByTypeId(int typeId)
    {
        var type = (EEventLocalType)typeId;
        ShowStick(type, true);
        // The key, not its value, says that a handler is registered. A kind that was switched off
        // and is asked for again just gets its flag back, without a second subscription.
        if (!eventDic_.ContainsKey(type))
            Switch(type, true);
        eventDic_[type] = true;
    }

    public void OnUnregEventByTypeId(int typeId)
    {
        var type = (EEventLocalType)typeId;
        // A kind that has no key goes through Switch instead, which for InputMove also fires the
        // joystick event with false.
        if (eventDic_.ContainsKey(type))
            eventDic_[type] = false;
        else
            Switch(type, false);
    }

    void ForgetInputs()
    {
        // Without a world there is nothing to unregister from.
        if (ZWorld.IsCreated)
            foreach (var type in eventDic_.Keys)
                Switch(type, false);
        // Needed in either case: a key left behind would make the next registration skip Switch,
        // and its handler would be missing.
        eventDic_.Clear();
    }

    void Switch(EEventLocalType type, bool isOn)
    {
        ShowStick(type, isOn);
        var world = ZWorld.Instance;
        // Kinds without a case get no handler. In the paired cases the guarded one stands first,
        // so the second catches isOn being false.
        switch (type)
        {
            case EEventLocalType.InputMove: Set(onInputMoveEvent_); break;
            case EEventLocalType.InputRotation: Set(camRotationEvent_); break;
            case EEventLocalType.InputJump: SetPress(onInputJumpEvent_); break;
            case EEventLocalType.InputDash: SetPress(onInputDashEvent_); break;
            case EEventLocalType.InputFlow: SetPress(onInputFlowEvent_); break;
            case EEventLocalType.InputGlide: SetPress(onInputGlideEvent_); break;
            case EEventLocalType.InputSwimSprint: SetPress(onInputSwimSprintEvent_); break;
            case EEventLocalType.InputZoom when isOn: world.RegWorldEvent(type, camZoomEvent_); break;
            case EEventLocalType.InputZoom: world.UnregWorldEvent(type, camZoomEvent_); break;
            case EEventLocalType.InputSkill when isOn: world.RegWorldEvent(type, onInputSkillEvent_); break;
            case EEventLocalType.InputSkill: world.UnregWorldEvent(type, onInputSkillEvent_); break;
            case EEventLocalType.EnterRide when isOn: world.RegWorldEvent(type, onEnterRideEvent_); break;
            case EEventLocalType.EnterRide: world.UnregWorldEvent(type, onEnterRideEvent_); break;
            case EEventLocalType.DimensionLayerChange when isOn: world.RegWorldEvent(type, dimensionLayerChange_); break;
            case EEventLocalType.DimensionLayerChange: world.UnregWorldEvent(type, dimensionLayerChange_); break;
        }

        void Set(ZEventHandler<Vector2> handler)
        {
            if (isOn)
                world.RegWorldEvent(type, handler);
            else
                world.UnregWorldEvent(type, handler);
        }

        void SetPress(ZEventHandler<bool> handler)
        {
            if (isOn)
                world.RegWorldEvent(type, handler);
            else
                world.UnregWorldEvent(type, handler);
        }
    }

    /// <summary>On a touch screen nobody walks without it.</summary>
    static void ShowStick(EEventLocalType type, bool isShown)
    {
        if (type == EEventLocalType.InputMove)
            ZWorld.Instance.FireWorldEvent(EEventLocalType.ChangeJoystickState, isShown);
    }

    void Tell(EEventLocalType type, bool isMeant = true)
    {
        // A kind without a key counts as false.
        if (isMeant && eventDic_.GetValueOrDefault(type))
            CallLuaBridge.SendEvent(Done, (int)type);
    }

    void onInputSkill(int skillSlotId, SkillControlData? skill, bool isActive, bool isIndicator)
    {
        // The message carries the slot as well: for slot 3 it is the number of InputSkill followed
        // by "=3".
        if (skill != null && eventDic_.GetValueOrDefault(EEventLocalType.InputSkill))
            CallLuaBridge.SendEvent(Done, $"{(int)EEventLocalType.InputSkill}={skillSlotId}");
    }
}
