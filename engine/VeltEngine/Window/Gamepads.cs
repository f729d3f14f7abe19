/*
 * Opens SDL's gamepads, turns their events into entries for Input.Push, and lets them rumble.
 * After Open, Handle opens each pad when its added event arrives and closes it when it is removed.
 * Identify, CanRumble and Rumble take the same id that the events carry and look the pad up
 * through Find. The two ElementOf tables translate SDL's buttons and axes into element numbers.
 * Close lets go of the pads before it shuts the subsystem down.
 */
using SDL;
using static SDL.SDL3;
using static SDL.SDL_GamepadAxis;
using static SDL.SDL_GamepadButton;

namespace VeltEngine;

/// <summary>The system's gamepads. What happens to them goes into the input's queue, with the numbers of <see cref="Inputix.GamepadTemplate"/>.</summary>
internal static unsafe class Gamepads
{
    /// <summary>
    /// Stays false if SDL_Init fails; Close then does nothing and Find gives null.
    /// </summary>
    public static bool IsOpen { get; private set; }

    /// <summary>Those that are there already are announced as well.</summary>
    public static void Open() => IsOpen = SDL_Init(SDL_InitFlags.SDL_INIT_GAMEPAD);

    public static void Close()
    {
        if (!IsOpen)
            return;
        // If the list is null the comparison is false, and the loop is skipped.
        using (var present = SDL_GetGamepads())
            for (var i = 0; i < present?.Count; i++)
                SDL_CloseGamepad(SDL_GetGamepadFromID(present[i]));
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD);
        IsOpen = false;
    }

    public static void Handle(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_GAMEPAD_ADDED:
                // SDL reports buttons and axes only for opened pads, and Find sees no others. One
                // that cannot be opened is not announced.
                var pad = SDL_OpenGamepad(e.gdevice.which);
                if (pad != null)
                    Input.Push(new InputEvent(InputKind.PadAdded, (int)e.gdevice.which, 0, 0, 0, SDL_GetGamepadName(pad)));
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_REMOVED:
                SDL_CloseGamepad(SDL_GetGamepadFromID(e.gdevice.which));
                Input.Push(new InputEvent(InputKind.PadRemoved, (int)e.gdevice.which, 0, 0, 0));
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_DOWN:
            case SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_UP:
                // Buttons that the table leaves out, such as paddles, give null and are dropped.
                if (ElementOf((SDL_GamepadButton)e.gbutton.button) is { } button)
                    Input.Push(new InputEvent(InputKind.PadButton, (int)e.gbutton.which, button, e.Type == SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_DOWN ? 1 : 0, 0));
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_AXIS_MOTION:
                // An axis that the table does not name, the right trigger included, comes out as
                // element 13.
                var (axis, sign) = ElementOf((SDL_GamepadAxis)e.gaxis.axis);
                // SDL's values run from -32768 to 32767, so the lowest falls just under -1 and
                // needs the clamp. A left stick pushed fully up, at -32768 with sign -1, gives 1.
                Input.Push(new InputEvent(InputKind.PadAxis, (int)e.gaxis.which, axis, Math.Clamp(sign * e.gaxis.value / 32767f, -1, 1), 0));
                break;
        }
    }

    /// <summary>The system knows the make by a number; one pad is told from another of it by its own number, or else by where it is plugged in.</summary>
    public static Inputix.ControllerIdentifier Identify(int id, string name)
    {
        // A pad that is gone or not open still gets an identifier, with its id and name but
        // default values for make and place.
        if (Find(id) is not (var pad and not null))
            return new(id, Inputix.ControllerKind.Joystick, default, name, default);
        var type = SDL_GetJoystickGUIDForID((SDL_JoystickID)id);
        var place = SDL_GetGamepadSerial(pad) ?? SDL_GetGamepadPath(pad);
        // The hash shortens text of any length to 16 bytes, the same ones each time. With the name
        // in it, two makes with equal serials still differ.
        return new(id, Inputix.ControllerKind.Joystick, new(new ReadOnlySpan<byte>(&type, sizeof(SDL_GUID))), name,
            place == null ? default : new(System.Security.Cryptography.MD5.HashData(System.Text.Encoding.UTF8.GetBytes(name + place))));
    }

    /// <summary>
    /// A pad without this property counts as one that cannot rumble.
    /// </summary>
    public static bool CanRumble(int id) =>
        Find(id) is var pad && pad != null && SDL_GetBooleanProperty(SDL_GetGamepadProperties(pad), SDL_PROP_GAMEPAD_CAP_RUMBLE_BOOLEAN, false);

    /// <param name="low">the heavy motor on the left, 0 to 1</param>
    public static void Rumble(int id, float low, float high, float seconds)
    {
        // SDL wants milliseconds: 0.25 seconds become 250, and a negative time becomes 0.
        if (Find(id) is var pad && pad != null)
            SDL_RumbleGamepad(pad, Strength(low), Strength(high), (uint)(Math.Max(seconds, 0) * 1000));

        // The clamp keeps the cast within range; 0.5 gives 32767, as the fraction is dropped.
        static ushort Strength(float level) => (ushort)(Math.Clamp(level, 0, 1) * ushort.MaxValue);
    }

    static SDL_Gamepad* Find(int id) => IsOpen ? SDL_GetGamepadFromID((SDL_JoystickID)id) : null;

    static int? ElementOf(SDL_GamepadButton button) => button switch
    {
        SDL_GAMEPAD_BUTTON_SOUTH => 4,
        SDL_GAMEPAD_BUTTON_EAST => 5,
        SDL_GAMEPAD_BUTTON_WEST => 7,
        SDL_GAMEPAD_BUTTON_NORTH => 8,
        SDL_GAMEPAD_BUTTON_LEFT_SHOULDER => 10,
        SDL_GAMEPAD_BUTTON_RIGHT_SHOULDER => 12,
        SDL_GAMEPAD_BUTTON_BACK => 14,
        SDL_GAMEPAD_BUTTON_START => 15,
        SDL_GAMEPAD_BUTTON_GUIDE => 16,
        SDL_GAMEPAD_BUTTON_LEFT_STICK => 17,
        SDL_GAMEPAD_BUTTON_RIGHT_STICK => 18,
        SDL_GAMEPAD_BUTTON_DPAD_UP => 19,
        SDL_GAMEPAD_BUTTON_DPAD_RIGHT => 20,
        SDL_GAMEPAD_BUTTON_DPAD_DOWN => 21,
        SDL_GAMEPAD_BUTTON_DPAD_LEFT => 22,
        SDL_GAMEPAD_BUTTON_MISC1 => 26,
        _ => null,
    };

    /// <summary>The system's sticks count downwards.</summary>
    static (int Element, float Sign) ElementOf(SDL_GamepadAxis axis) => axis switch
    {
        SDL_GAMEPAD_AXIS_LEFTX => (0, 1),
        SDL_GAMEPAD_AXIS_LEFTY => (1, -1),
        SDL_GAMEPAD_AXIS_RIGHTX => (2, 1),
        SDL_GAMEPAD_AXIS_RIGHTY => (3, -1),
        SDL_GAMEPAD_AXIS_LEFT_TRIGGER => (11, 1),
        _ => (13, 1),
    };
}
