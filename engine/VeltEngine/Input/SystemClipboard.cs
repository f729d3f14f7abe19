using static SDL.SDL3;

namespace VeltEngine;

/// <summary>The desktop's clipboard; without a window, a text of our own.</summary>
public static class SystemClipboard
{
    static string own = "";

    public static string Text
    {
        get => MainWindow.IsOpen ? SDL_GetClipboardText() ?? "" : own;
        set
        {
            own = value;
            if (MainWindow.IsOpen)
                SDL_SetClipboardText(value);
        }
    }
}
