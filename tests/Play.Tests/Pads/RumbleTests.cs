/*
 * Attaches a virtual SDL gamepad and checks the strengths that reach its motors. SDL calls Rumble,
 * which keeps the last pair in a static field that the test compares. First a script sets the
 * motors directly, then a hit on the player is announced by an event, which should be felt only
 * while the pad is the current device and the setting is on.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Orvex.ZInput;
using SDL;
using static SDL.SDL3;

namespace Play.Tests.Pads;

/// <summary>The system makes up a gamepad for us, and tells what its motors do.</summary>
[Collection(nameof(RunningGame))]
public sealed unsafe class RumbleTests(RunningGame game)
{
    static (int Heavy, int Light) motors;

    [Fact]
    public void A_pad_rumbles_for_a_script()
    {
        // Without this hint SDL drops joystick events while no window of the program has the
        // focus.
        SDL_SetHint(SDL_HINT_JOYSTICK_ALLOW_BACKGROUND_EVENTS, "1"u8);
        var description = new SDL_VirtualJoystickDesc
        {
            version = (uint)sizeof(SDL_VirtualJoystickDesc), type = (ushort)SDL_JoystickType.SDL_JOYSTICK_TYPE_GAMEPAD,
            naxes = (ushort)SDL_GamepadAxis.SDL_GAMEPAD_AXIS_COUNT, nbuttons = (ushort)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_COUNT, Rumble = &Rumble,
        };
        var id = SDL_AttachVirtualJoystick(&description);
        game.Until(() => ZJoystickManager.Instance.IsConnected);
        Scripts.Run("Orvex.ZInput.ZJoystickManager.Instance:SetVibration(1, 0.5, 60, 60)");
        // Full strength is 65535, and 0.5 becomes 32767.
        Assert.Equal((ushort.MaxValue, ushort.MaxValue / 2), motors);
        Scripts.Run("Orvex.ZInput.ZJoystickManager.Instance:SetVibration(0, 0, 0, 0)");
        Assert.Equal((0, 0), motors);

        // Only in the hands of the player, and if he likes it.
        Blow();
        Assert.Equal((0, 0), motors);
        var pad = SDL_OpenJoystick(id);
        // A pressed button makes the pad the current device; until then the blow above had no
        // effect.
        SDL_SetJoystickVirtualButton(pad, 0, true);
        game.Until(() => ZInputManager.Instance.InputDeviceType == EInputDeviceType.Joystick);
        Blow();
        Assert.NotEqual((0, 0), motors);
        // The rumble has to die down by itself, or the zero expected after the next blow would
        // prove nothing.
        game.Until(() => motors == (0, 0));
        // The row is kept in a global, as the later script switches the setting on again through
        // it.
        Scripts.Run("hum = require('settings.gamepad').rows[4] hum.set(false)");
        Blow();
        Assert.Equal((0, 0), motors);
        Scripts.Run("hum.set(true)");
        SDL_CloseJoystick(pad);
        Assert.True(SDL_DetachVirtualJoystick(id));
        game.Until(() => !ZJoystickManager.Instance.IsConnected);
    }

    static void Blow() => Scripts.Run("Z.Events.Send('PLAYER_HITS')");

    /// <summary>
    /// SDL calls this through a plain function pointer, so it must be static and can't capture
    /// anything.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static SDLBool Rumble(nint pad, ushort heavy, ushort light)
    {
        motors = (heavy, light);
        return true;
    }
}
