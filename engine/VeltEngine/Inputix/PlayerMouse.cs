/*
 * Moves a pointer, presses two buttons and turns a wheel by the values of gamepad actions.
 * Enabling it subscribes Update to InputixDevices.Updated, which runs after the gamepads have
 * their new state. The bindings only name actions; their values are summed over all gamepads,
 * whoever owns them.
 */
using VeltEngine;

namespace Inputix;

/// <summary>A pointer that gamepads move.</summary>
public sealed class PlayerMouse
{
    /// <summary>With the stick fully to one side.</summary>
    const float PixelsPerSecond = 900;

    const float Pressed = 0.5f;

    /// <summary>
    /// Seconds until a held wheel gives its next notch; zero or less means at once.
    /// </summary>
    float wheelRest;
    bool isEnabled;

    public event Action<Vector2>? ScreenPositionChanged;

    /// <summary>While disabled it stands still and nothing is pressed.</summary>
    public bool Enabled
    {
        get => isEnabled;
        set
        {
            // Setting the same value again must not subscribe Update twice.
            if (isEnabled == value)
                return;
            isEnabled = value;
            Rest();
            if (value)
                InputixDevices.Updated += Update;
            else
                InputixDevices.Updated -= Update;
        }
    }

    public float PointerSpeed { get; set; } = 1;

    /// <summary>In pixels, from the bottom left.</summary>
    public Vector2 ScreenPosition { get; private set; } = new(Screen.Width / 2f, Screen.Height / 2f);

    /// <summary>Notches of this frame.</summary>
    public float WheelValue { get; private set; }

    public MouseElementBinding X, Y, Wheel, Left, Middle;
    public ButtonElement LeftButton { get; } = new(0);
    public ButtonElement MiddleButton { get; } = new(2);

    void Rest()
    {
        WheelValue = wheelRest = 0;
        foreach (var button in (ReadOnlySpan<ButtonElement>)[LeftButton, MiddleButton])
        {
            button.Set(false);
            // Clears the release edge that Set(false) has just made, so switching on or off never
            // looks like a click.
            button.BeginFrame();
        }
    }

    void Update()
    {
        Press(LeftButton, Left);
        Press(MiddleButton, Middle);
        Turn(InputixDevices.ValueOf(Wheel.ActionId));
        // Unscaled time keeps the pointer moving while the game is paused. A full stick at speed 1
        // goes 900 / 60 = 15 pixels in a sixtieth of a second.
        var way = new Vector2(InputixDevices.ValueOf(X.ActionId), InputixDevices.ValueOf(Y.ActionId)) * (PixelsPerSecond * PointerSpeed * Time.UnscaledDeltaTime);
        var position = new Vector2(Math.Clamp(ScreenPosition.X + way.X, 0, Screen.Width), Math.Clamp(ScreenPosition.Y + way.Y, 0, Screen.Height));
        // Pushing against the edge of the screen changes nothing after clamping, so nobody is
        // told.
        if (position == ScreenPosition)
            return;
        ScreenPosition = position;
        ScreenPositionChanged?.Invoke(position);
    }

    static void Press(ButtonElement button, MouseElementBinding binding)
    {
        button.BeginFrame();
        button.Set(InputixDevices.ValueOf(binding.ActionId) > Pressed);
    }

    /// <summary>The first notch comes at once.</summary>
    void Turn(float direction)
    {
        WheelValue = 0;
        if (direction == 0)
            wheelRest = 0;
        else if ((wheelRest -= Time.UnscaledDeltaTime) <= 0)
        {
            WheelValue = Math.Sign(direction);
            // A rate of 4 waits 0.25 seconds between notches. At 0 the wait is endless, and only
            // letting go, which resets it, allows another notch.
            wheelRest = Wheel.RepeatRate > 0 ? 1 / Wheel.RepeatRate : float.PositiveInfinity;
        }
    }
}
