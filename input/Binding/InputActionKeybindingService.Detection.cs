/*
 * Finds out which input the player offers for the binding being replaced, and whether it may go
 * there. Detect picks the devices to look at by listeningBinding_ and returns Empty while nothing
 * fits. Validate then searches the scheme being edited for other places with the same key and
 * returns them as a conflict, which TryBind passes on. Both read the fields that StartListening
 * sets, so they make sense only during a wait.
 */
using DAraz;
using VeltEngine;

namespace Orvex.ZInput;

partial class InputActionKeybindingService
{
    const float WheelThreshold = 0.1f, SmallestStick = 0.2f;

    /// <summary>
    /// An action that is not found counts as a button, so no part of a stick is accepted for it.
    /// </summary>
    InputType ListeningType => inputConfigService.GetAllActionDefines().FirstOrDefault(action => action.ActionId == listeningActionId_)?.InputType ?? InputType.Button;

    /// <summary>Keys and mouse may replace each other, gamepads only themselves.</summary>
    DetectedInputData Detect()
    {
        // If nothing was bound at the place when the wait began, this ends in the default case and
        // finds nothing.
        switch (listeningBinding_?.DeviceType)
        {
            // A key with a modifier can be replaced by a key only. The case has to stand before
            // the next one, which also takes Keyboard.
            case EInputDeviceType.Keyboard when listeningBinding_.KeyboardModifier != KeyBoardModifier.None:
                return DetectKeyboard();
            case EInputDeviceType.Keyboard or EInputDeviceType.Mouse:
                // The keyboard is asked only when the mouse has nothing to offer.
                return DetectMouse() is var found && found != DetectedInputData.Empty ? found : DetectKeyboard();
            case EInputDeviceType.Joystick:
                return DetectGamepad();
            default:
                return DetectedInputData.Empty;
        }
    }

    DetectedInputData DetectMouse()
    {
        if (inputDeviceService.GetDevice(EInputDeviceType.Mouse, 0) is not IMouseDevice mouse)
            return DetectedInputData.Empty;
        // Buttons come before movement, so a click made while the mouse moves is taken as the
        // click.
        foreach (var element in InputBindableElements.MouseElements)
            if (mouse.GetButtonDown((int)element))
                return Of(element);
        var way = mouse.GetMouseScreenPosDelta();
        // The first that passes its limit wins, not the largest: a movement of (12, 30) at a
        // sensitivity of 10 gives MouseHorizontal, unless the X axis is ignored.
        return MathF.Abs(mouse.GetScrollWheel().Y) > WheelThreshold ? Of(MouseElement.ScrollWheel)
            : !InputListeningOptions.IgnoreMouseXAxis && MathF.Abs(way.X) > InputListeningOptions.MouseAxisSensitivity ? Of(MouseElement.MouseHorizontal)
            : !InputListeningOptions.IgnoreMouseYAxis && MathF.Abs(way.Y) > InputListeningOptions.MouseAxisSensitivity ? Of(MouseElement.MouseVertical)
            : DetectedInputData.Empty;

        static DetectedInputData Of(MouseElement element) => new(EInputDeviceType.Mouse, (int)element);
    }

    DetectedInputData DetectKeyboard()
    {
        // While this option is above 0, no key is accepted at all.
        if (InputListeningOptions.HoldDurationToMapKeyboardModifierKeyAsPrimary > 0)
        {
            ZDebug.LogError("修饰键作为主键的持续时间配置不支持键盘输入检测");
            return DetectedInputData.Empty;
        }
        // Modifier keys are passed over, so holding one does not end the wait. Escape can be bound
        // only when it does not cancel.
        foreach (var key in InputBindableElements.KeyBoardElements)
            if (inputDeviceService.GetButtonDown(EInputDeviceType.Keyboard, (int)key) && !inputModifierService.IsModifierKey(EInputDeviceType.Keyboard, (int)key)
                && !(key == KeyCode.Escape && InputListeningOptions.AllowEscapeToCancel))
                return new(EInputDeviceType.Keyboard, (int)key);
        return DetectedInputData.Empty;
    }

    /// <summary>Buttons cannot stand for a whole stick, and no part of a stick for a button.</summary>
    DetectedInputData DetectGamepad()
    {
        // One axis past its limit is enough to mean the whole stick, and the left stick is asked
        // first. Detect comes here only with a Joystick binding, so listeningBinding_ is not null.
        if (listeningBinding_!.GamepadElement is GamepadElement.LeftStick or GamepadElement.RightStick)
            return IsMoved(GamepadElement.LeftStickX) || IsMoved(GamepadElement.LeftStickY) ? Of(GamepadElement.LeftStick)
                : IsMoved(GamepadElement.RightStickX) || IsMoved(GamepadElement.RightStickY) ? Of(GamepadElement.RightStick)
                : DetectedInputData.Empty;
        // Axis elements are left out here, because they are judged by how far they are moved, in
        // the loop below.
        foreach (var element in InputBindableElements.GamepadElements)
            if (element != GamepadElement.None && !InputBindableElements.IsGamepadAxisElement(element)
                && inputDeviceService.GetButtonDown(EInputDeviceType.Joystick, (int)element) && !inputModifierService.IsModifierKey(EInputDeviceType.Joystick, (int)element))
                return Of(element);
        // The loop relies on the order of the enum: whatever lies between LeftStickX and
        // RightTrigger is tested, and the first that is moved wins.
        if (ListeningType != InputType.Button)
            for (var element = GamepadElement.LeftStickX; element <= GamepadElement.RightTrigger; element++)
                if (IsMoved(element))
                    return Of(element);
        return DetectedInputData.Empty;

        static DetectedInputData Of(GamepadElement element) => new(EInputDeviceType.Joystick, (int)element);
    }

    /// <summary>
    /// The larger limit applies: a dead zone of 0.1 still asks for more than 0.2, one of 0.3 for
    /// more than 0.3. The sign does not matter.
    /// </summary>
    bool IsMoved(GamepadElement element) =>
        MathF.Abs(inputDeviceService.GetAxis(EInputDeviceType.Joystick, (int)element)) > Math.Max(SmallestStick, inputConfigService.InputActionBehaviorSettings?.AxisDeadZone ?? 0);

    BindingValidationResult Validate(DetectedInputData detected)
    {
        // The axis loop in DetectGamepad does not ask about modifiers, so an axis that serves as
        // one is stopped here. The result has no ConflictInfo, so the wait simply goes on.
        if (detected.DeviceType == EInputDeviceType.Joystick && inputModifierService.IsModifierKey(detected.DeviceType, detected.ElementId))
            return new(BindingValidationError.ModifierAsMainKey);
        // Collects every place, not just the first, since a swap has to give each of them the old
        // key.
        var conflict = new ConflictInfo { SchemeId = listeningSchemeId_, TargetActionId = listeningActionId_, DeviceType = detected.DeviceType, ElementId = detected.ElementId };
        foreach (var action in inputConfigService.GetInputActionIdsByScheme(listeningSchemeId_))
        {
            var groups = GroupsOf(listeningSchemeId_, action);
            // The place being replaced is passed over, so pressing its present key again is no
            // conflict with itself. Missing groups or bindings end the inner loop at once.
            for (var i = 0; i < groups.Count; i++)
                for (var j = 0; j < groups[i]?.Bindings?.Count; j++)
                    if ((action, i, j) != (listeningActionId_, listeningGroupIndex_, listeningBindingIndex_) && IsSameKey(groups[i].Bindings![j], detected))
                        conflict.ConflictingInfos.Add(new() { SchemeId = listeningSchemeId_, ActionId = action, GroupIndex = i, BindingIndex = j });
        }
        return conflict.ConflictingInfos.Count > 0 ? new(BindingValidationError.Conflict, conflict) : default;
    }

    /// <summary>The same key together with another modifier is another key.</summary>
    bool IsSameKey(InputBinding? binding, DetectedInputData detected) =>
        binding != null && binding.DeviceType == detected.DeviceType && binding.ElementId == detected.ElementId
        && (detected.DeviceType == EInputDeviceType.Mouse || listeningBinding_!.DeviceType != detected.DeviceType || binding.Modifier == listeningBinding_.Modifier);
}
