/*
 * Holds the operations that change the current configuration: resets, a new gamepad modifier and a
 * new key for an action. Each one checks its input first, edits currentConfig_ in place or
 * replaces parts of it, saves, and only then raises ConfigChanged with the kind of change.
 * Listeners therefore run after the attempt to save and can read the new state. Save logs its
 * failures instead of throwing, so the event comes even if nothing could be stored.
 */
using DAraz;
using VeltEngine;

namespace Orvex.ZInput;

partial class InputConfigService
{
    public void RestAllToDefault()
    {
        // A copy, since later edits change bindings in place and would otherwise alter the
        // defaults too. The old configuration is gone even when the copy turns out null; then
        // nothing is saved and no event is raised.
        currentConfig_ = CloneConfig(defaultConfig_);
        if (currentConfig_ == null)
        {
            ZDebug.LogError("重置配置失败，当前配置为空");
            return;
        }
        Save();
        ConfigChanged?.Invoke(InputConfigChangeType.AllReset);
    }

    /// <summary>Bindings that moved along with a modifier stay where they are.</summary>
    public void RestGamepadModifier()
    {
        if (defaultConfig_ == null || currentConfig_ == null)
        {
            ZDebug.LogError(defaultConfig_ == null ? "默认配置为空，无法重置手柄修饰键" : "当前配置为空，无法重置手柄修饰键");
            return;
        }
        // Copied for the same reason: SetModifierSlot writes into this list.
        currentConfig_.GamepadModifiers = CloneConfig(defaultConfig_.GamepadModifiers);
        Save();
        ConfigChanged?.Invoke(InputConfigChangeType.GamepadModifiers);
    }

    /// <summary>The button that becomes a modifier gives its actions to the one that was it.</summary>
    public bool SetModifierSlot(int slotId, GamePadModifier modifier)
    {
        // The index must also exist in the list: with one slot stored, 1 is refused.
        if (slotId is not (0 or 1) || currentConfig_?.GamepadModifiers?.ModiferSlots is not { } slots || slotId >= slots.Count)
            return false;
        // Read before the slot is overwritten, as the swap needs the former button.
        var old = InputBindableElements.GamepadModifierConvertToElement(slots[slotId]);
        var now = InputBindableElements.GamepadModifierConvertToElement(modifier);
        // If the slot goes from LeftShoulder to RightTrigger, gamepad bindings on RightTrigger
        // move to LeftShoulder in all schemes. With None on either side there is no button to
        // trade, and bindings stay.
        if (old != GamepadElement.None && now != GamepadElement.None)
            foreach (var binding in AllBindings())
                if (binding.DeviceType == EInputDeviceType.Joystick && binding.GamepadElement == now)
                    binding.GamepadElement = old;
        slots[slotId] = modifier;
        Save();
        ConfigChanged?.Invoke(InputConfigChangeType.GamepadModifiers);
        return true;
    }

    /// <param name="syncSchemeIds">Where the same place changes along. Without them, playing takes the scheme of the screens along.</param>
    public bool ModifyActionBinding(int schemeId, int actionId, int groupIndex, int bindingIndex, EInputDeviceType newDeviceType, int newElementId, IEnumerable<int>? syncSchemeIds = null)
    {
        // Both the place and the device kind are checked before anything is written, so a refusal
        // leaves the configuration untouched.
        if (FindPlace(schemeId, actionId, groupIndex, bindingIndex) is not { } place || Rebind(place[bindingIndex], newDeviceType, newElementId) is not { } binding)
            return false;
        // Kept because the next line replaces it, while the other schemes still need its axis,
        // direction and modifier.
        var old = place[bindingIndex];
        place[bindingIndex] = binding;
        // An empty list switches syncing off; only null brings the default. Schemes without this
        // place are skipped. Rebind runs again for each scheme, so that they do not share one
        // binding object, and it cannot give null here because the same device kind has already
        // passed.
        foreach (var other in syncSchemeIds ?? (schemeId == InputControlSchemeIds.Play ? [InputControlSchemeIds.UI] : []))
            if (other != schemeId && FindPlace(other, actionId, groupIndex, bindingIndex) is { } same)
                same[bindingIndex] = Rebind(old, newDeviceType, newElementId)!;
        Save();
        ConfigChanged?.Invoke(InputConfigChangeType.Bindings);
        return true;
    }

    /// <summary>Null for a kind of device that cannot be bound.</summary>
    static InputBinding? Rebind(InputBinding? old, EInputDeviceType device, int element)
    {
        var (axis, direction) = (old?.AxisType ?? default, old?.Direction ?? default);
        // A modifier survives only on the same kind of device, since its number means something
        // else on another: from keyboard to gamepad it becomes NoModifierSlot. Axis and direction
        // always carry over.
        return device switch
        {
            EInputDeviceType.Keyboard => InputBinding.CreateKeyboard((KeyCode)element, axis, direction, old?.DeviceType == device ? old.KeyboardModifier : default),
            EInputDeviceType.Mouse => InputBinding.CreateMouse((MouseElement)element, axis, direction),
            EInputDeviceType.Joystick => InputBinding.CreateGamepad((GamepadElement)element, axis, direction, old?.DeviceType == device ? old.GamepadModifierIndex : InputBindingExtension.NoModifierSlot),
            EInputDeviceType.CustomDevice => InputBinding.CreateCustomPad(element, axis, direction),
            _ => null,
        };
    }

    /// <summary>The list that has a binding at this place.</summary>
    List<InputBinding>? FindPlace(int schemeId, int actionId, int groupIndex, int bindingIndex) =>
        FindAction(schemeId, actionId)?.BindingGroup is { } groups && (uint)groupIndex < (uint)groups.Count
            && groups[groupIndex]?.Bindings is { } bindings && (uint)bindingIndex < (uint)bindings.Count ? bindings : null;

    /// <summary>
    /// Gives the stored objects themselves, so changes to them reach the configuration. Missing
    /// lists and entries are skipped at each level.
    /// </summary>
    IEnumerable<InputBinding> AllBindings() =>
        from scheme in currentConfig_?.ControlSchemes ?? []
        from action in scheme?.ActionBindings ?? []
        from bindingGroup in action?.BindingGroup ?? []
        from binding in bindingGroup?.Bindings ?? []
        where binding != null
        select binding;
}
