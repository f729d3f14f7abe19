/*
 * Numbers keys so that neighbours in a run can be reached by arithmetic from the named ends.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace VeltEngine;

public enum KeyCode   // printable keys: their ASCII code, letters lower case
{
    /// <summary>
    /// Digits between the named ends follow by offset: Alpha0 + 5 is 53, the character '5'.
    /// </summary>
    None = 0, Backspace = 8, Tab = 9, Return = 13, Escape = 27, Space = 32, Quote = 39, Comma = 44, Minus = 45, Period = 46, Slash = 47, Alpha0 = 48, Alpha9 = 57, Semicolon = 59, Equals = 61,
    /// <summary>
    /// A is 97, not 65, so an upper-case character must be lowered before it is cast to KeyCode.
    /// </summary>
    LeftBracket = 91, Backslash = 92, RightBracket = 93, BackQuote = 96, A = 97, Z = 122, Delete = 127, Keypad0 = 256, Keypad9 = 265, UpArrow = 273, DownArrow = 274, RightArrow = 275, LeftArrow = 276,
    /// <summary>
    /// F5 is F1 + 4, which is 286.
    /// </summary>
    F1 = 282, F12 = 293, RightShift = 303, LeftShift = 304, RightControl = 305, LeftControl = 306, RightAlt = 307, LeftAlt = 308, Mouse0 = 400, Pad0 = 420,
}
