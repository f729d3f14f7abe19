/*
 * Follows one gamepad from being plugged in to being pulled out. A virtual SDL joystick takes the
 * part of the device: the test sets its button and axis through SDL, and each EngineHost.Step has
 * to bring the change into the objects that InputixDevices lists. The pad and its elements are
 * fetched once and checked again after each step, so they must be updated in place.
 */
using Inputix;
using SDL;
using VeltEngine;
using static SDL.SDL3;

namespace Engine.Tests;

/// <summary>The system makes up a gamepad for us: this is the whole way from its driver to the state of a frame.</summary>
public sealed unsafe class GamepadTests : IDisposable
{
    readonly Scenode manager;

    public GamepadTests()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        manager = new Scenode("manager");
        manager.AddComponent<InputixManager>();
    }

    public void Dispose() => EngineHost.Stop();

    [Fact]
    public void A_gamepad_comes_is_used_and_goes()
    {
        // Windows of other tests may have taken the focus.
        SDL_SetHint(SDL_HINT_JOYSTICK_ALLOW_BACKGROUND_EVENTS, "1"u8);
        // SDL expects the size of the struct as its version.
        var description = new SDL_VirtualJoystickDesc
        {
            version = (uint)sizeof(SDL_VirtualJoystickDesc), type = (ushort)SDL_JoystickType.SDL_JOYSTICK_TYPE_GAMEPAD,
            naxes = (ushort)SDL_GamepadAxis.SDL_GAMEPAD_AXIS_COUNT, nbuttons = (ushort)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_COUNT,
        };
        var id = SDL_AttachVirtualJoystick(&description);
        var joystick = SDL_OpenJoystick(id);
        Assert.True(joystick != null, SDL_GetError());
        EngineHost.Step(0.02f);
        // Picked by id, so real gamepads on the machine do not disturb the test.
        var pad = Assert.Single(InputixDevices.Joysticks, pad => pad.Id == (int)id);
        var button = (ButtonElement)pad.Gamepad.GetElement(4)!;
        var height = (AxisElement)pad.Gamepad.GetElement(1)!;

        SDL_SetJoystickVirtualButton(joystick, (int)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_SOUTH, true);
        SDL_SetJoystickVirtualAxis(joystick, (int)SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTY, short.MinValue);
        EngineHost.Step(0.02f);
        Assert.True(button is { Value: true, JustPressed: true } && pad.AnyButton());
        // SDL's vertical axis is negative towards the top, so the lowest value must arrive as 1.
        Assert.Equal(1, height.Value);   // up
        Assert.Same(pad, InputixDevices.LastActive);
        EngineHost.Step(0.02f);
        // The button is still held, but JustPressed lasts for one frame.
        Assert.True(button is { Value: true, JustPressed: false });

        SDL_CloseJoystick(joystick);
        Assert.True(SDL_DetachVirtualJoystick(id));
        EngineHost.Step(0.02f);
        Assert.DoesNotContain(pad, InputixDevices.Joysticks);
        // Code may still hold the pad after it is gone, so its held button and pushed stick must
        // fall back to rest.
        Assert.False(pad.IsConnected || button.Value || height.Value != 0);
    }
}
