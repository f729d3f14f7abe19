/*
 * Fixed tables of the elements a binding can name, split by device and by button or axis, with
 * helpers that classify and convert gamepad elements. The arrays are built once and shared by all
 * callers, so a caller that writes into one changes it for everybody. Their order carries meaning,
 * so a new entry needs a deliberate place.
 */
using VeltEngine;
using static VeltEngine.KeyCode;

namespace Orvex.ZInput;

/// <summary>All keys, buttons and axes that bindings can name. Where several are active, the first here counts.</summary>
public static class InputBindableElements
{
    public static readonly MouseElement[] MouseElements =
    [
        MouseElement.RightButton, MouseElement.MiddleButton, MouseElement.MouseButton3, MouseElement.MouseButton4, MouseElement.MouseButton5, MouseElement.MouseButton6,
    ];

    public static readonly MouseElement[] MouseAxisElements =
        [MouseElement.ScrollWheel, MouseElement.ScrollWheelHorizontal, MouseElement.MouseHorizontal, MouseElement.MouseVertical];

    /// <summary>With None at the start.</summary>
    public static readonly GamepadElement[] GamepadElements = Enum.GetValues<GamepadElement>();

    /// <summary>
    /// Has the triggers too, which IsGamepadAxisElement turns down, so the list and that test
    /// cannot stand in for each other.
    /// </summary>
    public static readonly GamepadElement[] GamepadAxisElements =
    [
        GamepadElement.LeftTrigger, GamepadElement.RightTrigger,
        GamepadElement.LeftStickX, GamepadElement.LeftStickY, GamepadElement.RightStickX, GamepadElement.RightStickY,
    ];

    public static readonly GamepadElement[] Gamepad2DAxisElements = [GamepadElement.LeftStick, GamepadElement.RightStick];

    /// <summary>
    /// Range takes in both ends, so F1 to F12 gives 12 codes. Equals needs its type in front, since
    /// the bare name would mean the method inherited from object.
    /// </summary>
    public static readonly KeyCode[] KeyBoardElements =
    [
        .. Range(A, Z), .. Range(Alpha0, Alpha9), .. Range(F1, F12), .. Range(Keypad0, Keypad9), UpArrow, DownArrow, RightArrow, LeftArrow,
        LeftShift, RightShift, LeftControl, RightControl, LeftAlt, RightAlt, Space, Escape, Tab, Return,
        BackQuote, Comma, Period, Slash, Semicolon, Quote, LeftBracket, RightBracket, Minus, KeyCode.Equals, Backslash,
    ];

    /// <summary>Part of a stick. Triggers count as buttons.</summary>
    public static bool IsGamepadAxisElement(GamepadElement element) =>
        element is >= GamepadElement.LeftStickX and <= GamepadElement.RightStickY or GamepadElement.LeftStick or GamepadElement.RightStick;

    /// <summary>
    /// Any other modifier gives GamepadElement.None, which SetModifierSlot takes as no button to
    /// swap.
    /// </summary>
    public static GamepadElement GamepadModifierConvertToElement(GamePadModifier modifier) => modifier switch
    {
        GamePadModifier.LeftShoulder => GamepadElement.LeftShoulder,
        GamePadModifier.RightShoulder => GamepadElement.RightShoulder,
        GamePadModifier.LeftTrigger => GamepadElement.LeftTrigger,
        GamePadModifier.RightTrigger => GamepadElement.RightTrigger,
        _ => GamepadElement.None,
    };

    /// <summary>
    /// Counts up through the numbers, so the codes from first to last must be consecutive; the + 1
    /// keeps last itself in.
    /// </summary>
    static IEnumerable<KeyCode> Range(KeyCode first, KeyCode last) => Enumerable.Range((int)first, last - first + 1).Select(code => (KeyCode)code);
}
