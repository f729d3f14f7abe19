/*
 * Translates between SDL's scancodes and the engine's KeyCode. FromScancode holds the table, and
 * ToScancode searches that same table backwards, so a new entry serves both directions. A scancode
 * without an entry becomes None, and a key that the search does not meet becomes
 * SDL_SCANCODE_UNKNOWN.
 */
using SDL;
using static SDL.SDL_Scancode;
using static VeltEngine.KeyCode;

namespace VeltEngine;

/// <summary>Scancodes, not symbols: keys keep their place on other layouts.</summary>
internal static class KeyCodes
{
    /// <summary>
    /// The ranges add an offset, so SDL_SCANCODE_C, two after A, becomes A + 2; this needs KeyCode
    /// to count in the same order. Zero has its own entry on the main row and on the keypad, since
    /// SDL places it after 9. KeyCode.Equals is written in full because the bare name would mean
    /// the Equals method that each class inherits.
    /// </summary>
    public static KeyCode FromScancode(SDL_Scancode code) => code switch
    {
        >= SDL_SCANCODE_A and <= SDL_SCANCODE_Z => A + (code - SDL_SCANCODE_A),
        SDL_SCANCODE_0 => Alpha0,
        >= SDL_SCANCODE_1 and <= SDL_SCANCODE_9 => Alpha1 + (code - SDL_SCANCODE_1),
        >= SDL_SCANCODE_F1 and <= SDL_SCANCODE_F12 => F1 + (code - SDL_SCANCODE_F1),
        SDL_SCANCODE_KP_0 => Keypad0,
        >= SDL_SCANCODE_KP_1 and <= SDL_SCANCODE_KP_9 => Keypad1 + (code - SDL_SCANCODE_KP_1),
        SDL_SCANCODE_RETURN => Return,
        SDL_SCANCODE_ESCAPE => Escape,
        SDL_SCANCODE_BACKSPACE => Backspace,
        SDL_SCANCODE_TAB => Tab,
        SDL_SCANCODE_SPACE => Space,
        SDL_SCANCODE_MINUS => Minus,
        SDL_SCANCODE_EQUALS => KeyCode.Equals,
        SDL_SCANCODE_LEFTBRACKET => LeftBracket,
        SDL_SCANCODE_RIGHTBRACKET => RightBracket,
        SDL_SCANCODE_BACKSLASH or SDL_SCANCODE_NONUSHASH => Backslash,
        SDL_SCANCODE_SEMICOLON => Semicolon,
        SDL_SCANCODE_APOSTROPHE => Quote,
        SDL_SCANCODE_GRAVE => BackQuote,
        SDL_SCANCODE_COMMA => Comma,
        SDL_SCANCODE_PERIOD => Period,
        SDL_SCANCODE_SLASH => Slash,
        SDL_SCANCODE_CAPSLOCK => CapsLock,
        SDL_SCANCODE_PRINTSCREEN => Print,
        SDL_SCANCODE_SCROLLLOCK => ScrollLock,
        SDL_SCANCODE_PAUSE => Pause,
        SDL_SCANCODE_INSERT => Insert,
        SDL_SCANCODE_HOME => Home,
        SDL_SCANCODE_PAGEUP => PageUp,
        SDL_SCANCODE_DELETE => Delete,
        SDL_SCANCODE_END => End,
        SDL_SCANCODE_PAGEDOWN => PageDown,
        SDL_SCANCODE_RIGHT => RightArrow,
        SDL_SCANCODE_LEFT => LeftArrow,
        SDL_SCANCODE_DOWN => DownArrow,
        SDL_SCANCODE_UP => UpArrow,
        SDL_SCANCODE_NUMLOCKCLEAR => Numlock,
        SDL_SCANCODE_KP_DIVIDE => KeypadDivide,
        SDL_SCANCODE_KP_MULTIPLY => KeypadMultiply,
        SDL_SCANCODE_KP_MINUS => KeypadMinus,
        SDL_SCANCODE_KP_PLUS => KeypadPlus,
        SDL_SCANCODE_KP_ENTER => KeypadEnter,
        SDL_SCANCODE_KP_PERIOD => KeypadPeriod,
        SDL_SCANCODE_KP_EQUALS => KeypadEquals,
        SDL_SCANCODE_APPLICATION => Menu,
        SDL_SCANCODE_LCTRL => LeftControl,
        SDL_SCANCODE_LSHIFT => LeftShift,
        SDL_SCANCODE_LALT => LeftAlt,
        SDL_SCANCODE_LGUI => LeftSuper,
        SDL_SCANCODE_RCTRL => RightControl,
        SDL_SCANCODE_RSHIFT => RightShift,
        SDL_SCANCODE_RALT => RightAlt,
        SDL_SCANCODE_RGUI => RightSuper,
        _ => None,
    };

    /// <summary>
    /// Runs through the table for each call and gives the lowest scancode that fits: Backslash has
    /// two, and SDL_SCANCODE_BACKSLASH is met before SDL_SCANCODE_NONUSHASH.
    /// </summary>
    public static SDL_Scancode ToScancode(KeyCode key)
    {
        // These bounds are the lowest and highest scancodes in the table; an entry outside them
        // would be translated one way only.
        for (var code = SDL_SCANCODE_A; code <= SDL_SCANCODE_RGUI; code++)
            if (FromScancode(code) == key)
                return code;
        return SDL_SCANCODE_UNKNOWN;
    }
}
