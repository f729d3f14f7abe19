using SDL;
using static SDL.SDL3;

namespace VeltEngine;

/// <summary>What keys type in the layout that the player has chosen; without a window, as on a US keyboard.</summary>
public static class KeyLayout
{
    /// <summary>The player has chosen another one.</summary>
    public static event Action? Changed;

    /// <summary>As it is printed on the key, which is told by its place; null for one that types nothing.</summary>
    public static string? NameOf(KeyCode key)
    {
        if (key is <= KeyCode.Space or >= KeyCode.Delete)
            return null;
        var typed = Find(key);
        return typed is 0 or > 0x10FFFF || key is >= KeyCode.Alpha0 and <= KeyCode.Alpha9 ? ((char)key).ToString().ToUpperInvariant() : SDL_GetKeyName((SDL_Keycode)typed);
    }

    /// <summary>The key that types the same on a US keyboard: shortcuts go by their letters.</summary>
    internal static KeyCode Typed(KeyCode key) => Find(key) is > (uint)KeyCode.Space and < (uint)KeyCode.Delete and var typed ? (KeyCode)typed : key;

    internal static void Change() => Changed?.Invoke();

    /// <summary>Letters of other scripts count as the Latin ones that are printed beside them.</summary>
    static uint Find(KeyCode key) =>
        MainWindow.IsOpen && KeyCodes.ToScancode(key) is var code and not SDL_Scancode.SDL_SCANCODE_UNKNOWN ? (uint)SDL_GetKeyFromScancode(code, SDL_Keymod.SDL_KMOD_NONE, true) : 0;
}
