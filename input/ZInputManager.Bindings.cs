/*
 * Answers key-settings screens from the services that ZInputManager owns and hands the player's
 * changes on to them, keeping no bindings of its own. GetInputBindingList and FindBindings read
 * the groups of an action and report a key by its group index and its binding index.
 * StartListening, IsListening and ChangeBinding take the same two indices, so a place found
 * earlier holds only while groups and bindings keep their order. A conflict met while listening is
 * settled through HandelConflict.
 */
using VeltEngine;

namespace Orvex.ZInput;

// What a screen needs to show and change the player's keys.
partial class ZInputManager
{
    public void AddInputDevice(IInputDevice device) => InputDeviceService.AddDevice(device);
    public void RemoveInputDevice(IInputDevice device) => InputDeviceService.RemoveDevice(device);
    public void EnableKeyBoard(bool enable) => InputDeviceService.EnableDevice(EInputDeviceType.Keyboard, enable);

    /// <inheritdoc cref="KeyLayout.NameOf"/>
    public string? GetKeyName(int keyCode) => KeyLayout.NameOf((KeyCode)keyCode);

    /// <param name="gamePadModifierIndex">-1 for none</param>
    public int GetGamePadModifierIdByIndex(int gamePadModifierIndex) =>
        gamePadModifierIndex == -1 ? (int)GamePadModifier.None : InputConfigService.GetGamePadModifierIdByIndex(gamePadModifierIndex);

    public void ChangeGamePadModifier(int modifierIndex, int gamepadElement) => InputConfigService.SetModifierSlot(modifierIndex, (GamePadModifier)gamepadElement);

    /// <summary>What a slot may hold: first what it does, then what no slot has.</summary>
    public List<int> GetGamePadModifiers(int modifierIndex)
    {
        // Without configuration data the list is empty, so no modifier counts as taken.
        var slots = InputConfigService.ConfigData?.GamepadModifiers?.ModiferSlots ?? [];
        // The slot's present modifier has to be put in front by hand, because the filter below
        // drops whatever sits in a slot, this one included. With A in slot 0 and B in slot 1,
        // asking for slot 0 gives A, then all the rest except None, A and B.
        return [(int)InputModifierService.GetGamepadModifierKeyInSlot(modifierIndex),
            .. Enum.GetValues<GamePadModifier>().Where(modifier => modifier != GamePadModifier.None && !slots.Contains(modifier)).Select(modifier => (int)modifier)];
    }

    /// <summary>The bindings of an action by what they do: press it, or move it to one side.</summary>
    public List<InputActionBindingKeyContext> GetInputBindingList(int schemeId, int actionID)
    {
        var groups = new List<InputBindingGroup>();
        InputConfigService.GetGroupBindingsBySchemeAndAction(schemeId, actionID, groups);
        var contexts = new List<InputActionBindingKeyContext>();
        // Groups outside, sides inside: the contexts come group by group, and within a group in
        // the order of the sides table.
        for (var i = 0; i < groups.Count; i++)
            foreach (var (axis, direction) in sides)
            {
                var context = new InputActionBindingKeyContext(i, axis, direction);
                var bindings = groups[i]?.Bindings ?? [];
                // j counts through the whole group, not only the matches, so it still names the
                // binding when it is passed back. A binding of direction Full on an axis shows up
                // under both sides of that axis with the same j; with axis None the direction is
                // not compared at all.
                for (var j = 0; j < bindings.Count; j++)
                    if (bindings[j] is { } binding && binding.AxisType == axis && (axis == Vector2Axis.None || binding.Direction == direction || binding.Direction == InputDirection.Full))
                        context.AddNewSingleContext(binding.DeviceType, new(j, binding.DeviceType, binding.ElementId, binding.Modifier));
                // Sides without a key are left out, so a plain button gives one context and not
                // five.
                if (context.KeyBoardElements.Count + context.GamePadElements.Count > 0)
                    contexts.Add(context);
            }
        return contexts;
    }

    /// <summary>
    /// The order here is the order of the entries in GetInputBindingList: press, Y positive, X
    /// negative, X positive, Y negative.
    /// </summary>
    static readonly (Vector2Axis, InputDirection)[] sides =
    [
        (Vector2Axis.None, InputDirection.Full), (Vector2Axis.YAxis, InputDirection.Positive), (Vector2Axis.XAxis, InputDirection.Negative),
        (Vector2Axis.XAxis, InputDirection.Positive), (Vector2Axis.YAxis, InputDirection.Negative),
    ];

    /// <inheritdoc cref="InputActionKeybindingService.StartListening"/>
    public bool StartListening(int schemeId, int actionId, int groupIndex, int bindingIndex, Func<DetectedInputData, bool>? isInputAllowedCallback,
        Action<ConflictInfo>? onConflictFoundCallback, Action? onInputMappedCallback, Action? onStopCallback, bool forceStart) =>
        InputActionKeybindingService.StartListening(schemeId, actionId, groupIndex, bindingIndex, isInputAllowedCallback, onConflictFoundCallback, onInputMappedCallback, onStopCallback, forceStart);

    public void StopListening() => InputActionKeybindingService.StopListening();

    public void CloseInputMapperListening() => StopListening();

    public bool IsListening(int schemeId, int actionId, int groupIndex, int bindingIndex) =>
        InputActionKeybindingService.IsListening(schemeId, actionId, groupIndex, bindingIndex);

    public void HandelConflict(ConflictInfo info, bool isSwap)
    {
        // Cancel runs in two cases: no swap was wanted, or the swap was tried and returned false.
        // Only a successful swap skips it.
        if (!isSwap || !InputActionKeybindingService.ResolveConflictAndApply(ConflictResolutionStrategy.Swap))
            InputActionKeybindingService.ResolveConflictAndApply(ConflictResolutionStrategy.Cancel);
    }

    /// <summary>All places of a key in a scheme.</summary>
    public List<ConflictBindingInfo> FindBindings(int schemeId, EInputDeviceType deviceType, int elementId, int modifier)
    {
        var places = new List<ConflictBindingInfo>();
        var groups = new List<InputBindingGroup>();
        foreach (var actionId in InputConfigService.GetInputActionIdsByScheme(schemeId))
        {
            // One list serves all actions; emptied here, it cannot carry groups of the action
            // before into this one and shift the indices.
            groups.Clear();
            InputConfigService.GetGroupBindingsBySchemeAndAction(schemeId, actionId, groups);
            // A group that is null, or has no bindings, makes the inner condition compare with
            // null, which is false. It is passed over but still counted, so GroupIndex stays true.
            // Device, element and modifier must all be equal: the same key with another modifier
            // is a different place.
            for (var i = 0; i < groups.Count; i++)
                for (var j = 0; j < groups[i]?.Bindings?.Count; j++)
                    if (groups[i].Bindings![j] is { } key && (key.DeviceType, key.ElementId, key.Modifier) == (deviceType, elementId, modifier))
                        places.Add(new() { SchemeId = schemeId, ActionId = actionId, GroupIndex = i, BindingIndex = j });
        }
        return places;
    }

    /// <summary>
    /// Only device and element are replaced; no modifier is passed on.
    /// </summary>
    public void ChangeBinding(ConflictBindingInfo place, EInputDeviceType deviceType, int elementId) =>
        InputConfigService.ModifyActionBinding(place.SchemeId, place.ActionId, place.GroupIndex, place.BindingIndex, deviceType, elementId);

    public void ResetMapsAndSave() => InputConfigService.RestAllToDefault();
}
