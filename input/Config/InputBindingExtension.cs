/*
 * Gives typed access to InputBinding, which keeps its element and modifier as plain numbers whose
 * meaning depends on DeviceType. The properties cast these numbers to and from the types of one
 * device, and go through Of, which throws when the binding belongs to another. The Create methods
 * build a new binding and set the device type together with its numbers, so that both agree.
 */
using VeltEngine;

namespace Orvex.ZInput;

/// <summary>What the numbers of a binding mean on its device.</summary>
public static class InputBindingExtension
{
    /// <summary>
    /// Negative because 0 is already the index of the first slot.
    /// </summary>
    public const int NoModifierSlot = -1;

    extension(InputBinding binding)
    {
        // Check DeviceType before use: on a mouse binding both reading and writing throw.
        public KeyCode KeyboardKey
        {
            get => (KeyCode)binding.Of(EInputDeviceType.Keyboard).ElementId;
            set => binding.Of(EInputDeviceType.Keyboard).ElementId = (int)value;
        }

        public MouseElement MouseElement
        {
            get => (MouseElement)binding.Of(EInputDeviceType.Mouse).ElementId;
            set => binding.Of(EInputDeviceType.Mouse).ElementId = (int)value;
        }

        public GamepadElement GamepadElement
        {
            get => (GamepadElement)binding.Of(EInputDeviceType.Joystick).ElementId;
            set => binding.Of(EInputDeviceType.Joystick).ElementId = (int)value;
        }

        // Shares the Modifier number with GamepadModifierIndex: a keyboard binding stores the
        // modifier itself there, a gamepad binding the index of a slot.
        public KeyBoardModifier KeyboardModifier
        {
            get => (KeyBoardModifier)binding.Of(EInputDeviceType.Keyboard).Modifier;
            set => binding.Of(EInputDeviceType.Keyboard).Modifier = (int)value;
        }

        /// <summary>The slot of the button that has to be held; <see cref="NoModifierSlot"/> for none.</summary>
        public int GamepadModifierIndex
        {
            get => binding.Of(EInputDeviceType.Joystick).Modifier;
            set => binding.Of(EInputDeviceType.Joystick).Modifier = value;
        }

        // Hands back the same object, so the setters write into the binding they were called on.
        // The last message serves the gamepad properties.
        InputBinding Of(EInputDeviceType device) => binding.DeviceType == device ? binding : throw new InvalidOperationException(device switch
        {
            EInputDeviceType.Keyboard => "当前绑定不是键盘绑定",
            EInputDeviceType.Mouse => "当前绑定不是鼠标绑定",
            _ => "当前绑定不是手柄绑定",
        });
    }

    extension(InputBinding)
    {
        public static InputBinding CreateKeyboard(KeyCode key, Vector2Axis axis = default, InputDirection direction = default, KeyBoardModifier modifier = default) =>
            new() { DeviceType = EInputDeviceType.Keyboard, ElementId = (int)key, Modifier = (int)modifier, AxisType = axis, Direction = direction };

        public static InputBinding CreateMouse(MouseElement element, Vector2Axis axis = default, InputDirection direction = default) =>
            new() { DeviceType = EInputDeviceType.Mouse, ElementId = (int)element, AxisType = axis, Direction = direction };

        // The index has to default to NoModifierSlot; a plain default of 0 would ask for the
        // button in the first slot.
        public static InputBinding CreateGamepad(GamepadElement element, Vector2Axis axis = default, InputDirection direction = default, int modifierIndex = NoModifierSlot) =>
            new() { DeviceType = EInputDeviceType.Joystick, ElementId = (int)element, Modifier = modifierIndex, AxisType = axis, Direction = direction };

        // The element stays a plain number, and no property here casts it; read it back from
        // ElementId.
        public static InputBinding CreateCustomPad(int element, Vector2Axis axis = default, InputDirection direction = default) =>
            new() { DeviceType = EInputDeviceType.CustomDevice, ElementId = element, AxisType = axis, Direction = direction };
    }
}
