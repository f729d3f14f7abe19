using VeltEngine;

namespace Inputix;

/// <summary>Keyboard, mouse and gamepads in one shape. Their state is that of <see cref="Input"/>, for a whole frame.</summary>
public static class InputixDevices
{
    const float SmallestStick = 0.25f, SmallestMouseWay = 2;

    static readonly List<Joystick> joysticks = [];
    static ActionElement[] actions = [];

    /// <summary>Runs once in each frame, after the devices have their new state.</summary>
    internal static event Action? Updated;

    public static bool IsReady { get; private set; }
    public static Keyboard Keyboard { get; } = new();
    public static Mouse Mouse { get; } = new();
    public static IReadOnlyList<Joystick> Joysticks => joysticks;

    /// <summary>Whose input came last; trembling counts for nothing. Null before the first.</summary>
    public static Controller? LastActive { get; private set; }

    public static bool AnyButton()
    {
        foreach (var joystick in joysticks)
            if (joystick.AnyButton())
                return true;
        return Keyboard.AnyButton() || Mouse.AnyButton();
    }

    internal static void Start(ActionElement[] actionElements)
    {
        actions = actionElements;
        Gamepads.Open();
        IsReady = true;
    }

    internal static void Stop()
    {
        Gamepads.Close();
        IsReady = false;
        foreach (var joystick in joysticks)
            joystick.Disconnect();
        joysticks.Clear();
        LastActive = null;
    }

    internal static void BeginFrame()
    {
        if (!IsReady)
            return;
        foreach (var joystick in joysticks)
            joystick.Gamepad.BeginFrame();
        for (var i = 0; i < Input.Events.Count; i++)
            Apply(Input.Events[i]);
        if (Input.MouseDelta.SquaredLength > SmallestMouseWay * SmallestMouseWay)
            LastActive = Mouse;
        Updated?.Invoke();
    }

    /// <summary>The sum of what all gamepads say to an action.</summary>
    internal static float ValueOf(int action)
    {
        var sum = 0f;
        foreach (var source in actions)
            if (source.Action == action)
                foreach (var joystick in joysticks)
                    sum += joystick.Gamepad.GetElement(source.Element) switch
                    {
                        AxisElement axis => source.Negative ? -axis.Value : axis.Value,
                        ButtonElement { Value: true } => source.Negative ? -1 : 1,
                        _ => 0,
                    };
        return sum;
    }

    static void Apply(in InputEvent e)
    {
        switch (e.Kind)
        {
            case InputKind.KeyDown: LastActive = Keyboard; break;
            case InputKind.MouseDown or InputKind.Wheel: LastActive = Mouse; break;
            case InputKind.PadAdded when Find(e.Device) == null: joysticks.Add(new(e.Device, e.Text ?? "")); break;
            case InputKind.PadRemoved when Find(e.Device) is { } gone:
                gone.Disconnect();
                joysticks.Remove(gone);
                break;
            case InputKind.PadButton when Find(e.Device) is { } joystick:
                joystick.Gamepad.Press(e.Code, e.X > 0);
                if (e.X > 0)
                    LastActive = joystick;
                break;
            case InputKind.PadAxis when Find(e.Device) is { } joystick:
                joystick.Gamepad.Move(e.Code, e.X);
                if (MathF.Abs(e.X) > SmallestStick)
                    LastActive = joystick;
                break;
            case InputKind.FocusLost:
                foreach (var joystick in joysticks)
                    joystick.Gamepad.Rest();
                break;
        }
    }

    static Joystick? Find(int id)
    {
        foreach (var joystick in joysticks)
            if (joystick.Id == id)
                return joystick;
        return null;
    }
}
