/*
 * Turns the modifier number of a binding into the element that has to be held, and tells which
 * elements are modifiers now. The keyboard has one fixed modifier, while the gamepad's slots are
 * read from the config at each call, so nothing here has to be refreshed when they change.
 * InputStateMachineService takes its list of modifiers to track from GetAllModifiers.
 */
using VeltEngine;

namespace Orvex.ZInput;

/// <summary>Which keys only count together with others: Control on the keyboard, and on gamepads the buttons in two slots.</summary>
public sealed class InputModifierService(InputConfigService inputConfigService)
{
    const int MaxModifierSlots = 2;
    /// <summary>
    /// On the keyboard 0 means no modifier and any higher number means this key; on gamepads 0 is
    /// already the first slot.
    /// </summary>
    const int KeyboardModifierKey = (int)KeyCode.LeftControl;

    static readonly InputKey keyboardModifier = new(EInputDeviceType.Keyboard, KeyboardModifierKey);

    /// <summary>
    /// Leads from an element back to its modifier. None is left out, and two modifiers with the
    /// same element would make ToDictionary throw.
    /// </summary>
    static readonly Dictionary<GamepadElement, GamePadModifier> GamepadElementMapModifier =
        Enum.GetValues<GamePadModifier>().Where(modifier => modifier != GamePadModifier.None).ToDictionary(InputBindableElements.GamepadModifierConvertToElement);

    public bool SetGamepadModifierSlot(int slotId, GamePadModifier gamepadElement) => inputConfigService.SetModifierSlot(slotId, gamepadElement);

    public void ResetAllGamepadModifiers() => inputConfigService.RestGamepadModifier();

    /// <summary>
    /// A slot such as -1 or 2 counts as empty, and the config is not asked.
    /// </summary>
    public GamePadModifier GetGamepadModifierKeyInSlot(int slotId) =>
        slotId is >= 0 and < MaxModifierSlots ? (GamePadModifier)inputConfigService.GetGamePadModifierIdByIndex(slotId) : GamePadModifier.None;

    public GamepadElement GetModifierGamepadElementBySlot(int slotId) =>
        InputBindableElements.GamepadModifierConvertToElement(GetGamepadModifierKeyInSlot(slotId));

    /// <summary>The element that has to be held for a binding; 0 for none, and for an empty slot.</summary>
    public int GetModifierElementId(EInputDeviceType deviceType, int modifier) => deviceType switch
    {
        EInputDeviceType.Joystick when modifier >= 0 => (int)GetModifierGamepadElementBySlot(modifier),
        EInputDeviceType.Keyboard when modifier > 0 => KeyboardModifierKey,
        _ => 0,
    };

    /// <summary>One of the slots holds it.</summary>
    public bool IsGamepadModifier(GamePadModifier gamePadModifier) => inputConfigService.ConfigData?.GamepadModifiers?.ModiferSlots?.Contains(gamePadModifier) == true;

    /// <inheritdoc cref="IsGamepadModifier(GamePadModifier)"/>
    public bool IsGamepadModifier(GamepadElement gamePadModifier) => GamepadElementMapModifier.TryGetValue(gamePadModifier, out var modifier) && IsGamepadModifier(modifier);

    public bool IsModifierKey(EInputDeviceType deviceType, int elementId) => deviceType switch
    {
        EInputDeviceType.Joystick => IsGamepadModifier((GamepadElement)elementId),
        EInputDeviceType.Keyboard => elementId == KeyboardModifierKey,
        _ => false,
    };

    /// <summary>
    /// Control comes first, then the filled slots, so there are one to three keys. Two slots with
    /// the same modifier give it twice, which a caller has to bear.
    /// </summary>
    public List<InputKey> GetAllModifiers()
    {
        var modifiers = new List<InputKey> { keyboardModifier };
        for (var slot = 0; slot < MaxModifierSlots; slot++)
            if (GetModifierGamepadElementBySlot(slot) is not GamepadElement.None and var element)
                modifiers.Add(new(EInputDeviceType.Joystick, (int)element));
        return modifiers;
    }
}
