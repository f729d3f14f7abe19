using System.Text.RegularExpressions;
using VeltEngine;

namespace Orvex.ZInput;

/// <summary>
/// A key as a text: "Ctrl+F", "mouse ScrollWheel", "pad DPadUp", "screen MoveX"; "pad 0+DPadUp" together with the button in the first slot.
/// The part of a direction that it moves follows: "W +Y", "mouse MouseHorizontal X". "+" or "-" alone is a half of an axis.
/// </summary>
static partial class BindingText
{
    [GeneratedRegex(@"^(?:(mouse|pad|screen) )?(?:(Ctrl|[01])\+)?(\w+)(?: ([+-]?)([XY]?))?$")]
    private static partial Regex Form { get; }

    /// <exception cref="FormatException">The text names no key.</exception>
    public static InputBinding Read(string text)
    {
        var parts = Form.Match(text).Groups;
        var (device, modifier, element) = (parts[1].Value, parts[2].Value, parts[3].Value);
        var direction = parts[4].Value switch { "+" => InputDirection.Positive, "-" => InputDirection.Negative, _ => InputDirection.Full };
        var axis = parts[5].Value switch { "X" => Vector2Axis.XAxis, "Y" => Vector2Axis.YAxis, _ => Vector2Axis.None };
        return device switch
        {
            "mouse" => InputBinding.CreateMouse(Parse<MouseElement>(), axis, direction),
            "pad" => InputBinding.CreateGamepad(Parse<GamepadElement>(), axis, direction, modifier == "" ? InputBindingExtension.NoModifierSlot : int.Parse(modifier)),
            "screen" => InputBinding.CreateCustomPad((int)Parse<CustomPadElement>(), axis, direction),
            _ => InputBinding.CreateKeyboard(Parse<KeyCode>(), axis, direction, modifier == "" ? KeyBoardModifier.None : KeyBoardModifier.Ctrl),
        };

        T Parse<T>() where T : struct, Enum => Enum.TryParse<T>(element, out var value) ? value : throw new FormatException($"\"{text}\" is no key");
    }
}
