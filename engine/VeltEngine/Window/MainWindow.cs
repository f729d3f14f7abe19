/*
 * Owns the SDL window and its OpenGL 4.5 core context, from Open to Close, and passes requests
 * about size, place, title, text input and screen saver on to SDL. Both handles are static and
 * shared with the cursor and event code; a null window means closed, which is what IsOpen tests.
 * Sizes arrive in pixels and are divided by the window's pixel density where SDL wants window
 * units.
 */
using SDL;
using static SDL.SDL3;

namespace VeltEngine;

/// <summary>The one native window with its GL context.</summary>
internal static unsafe partial class MainWindow
{
    static SDL_Window* window;
    static SDL_GLContextState* context;

    public static bool IsOpen => window != null;
    public static bool IsMinimized => IsOpen && (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0;
    public static SDL_DisplayID DisplayId => SDL_GetDisplayForWindow(window);

    /// <summary>Size in real pixels, which may be more than the window's own units.</summary>
    public static Vector2Int PixelSize
    {
        get
        {
            int w, h;
            SDL_GetWindowSizeInPixels(window, &w, &h);
            return new Vector2Int(w, h);
        }
    }

    public static void Open(string title, int width, int height, bool hidden = false)
    {
        // Tells SDL that the program has its own entry point, which SDL must know before SDL_Init.
        SDL_SetMainReady();
        // Mixers and taskbars show it.
        SDL_SetAppMetadata(title, Application.Version, title);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
            throw new DeviceException($"No display: {SDL_GetError()}.");
        // GL attributes count only for windows and contexts created after them, so they are set
        // first.
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 4);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 5);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
        // No depth bits are demanded of the window's own buffer.
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);

        var flags = SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        if (hidden)
            flags |= SDL_WindowFlags.SDL_WINDOW_HIDDEN;
        window = SDL_CreateWindow(title, width, height, flags);
        context = window == null ? null : SDL_GL_CreateContext(window);
        if (context == null)
        {
            // Read before Close, whose SDL calls could replace the message. A window that failed
            // to open ends up here too, since its context is then null.
            var reason = SDL_GetError();
            Close();
            throw new DeviceException($"Graphics need OpenGL 4.5: {reason}.");
        }
        SDL_GL_MakeCurrent(window, context);
    }

    /// <summary>
    /// Also clears up after a half-finished Open, so each handle is tested by itself. The context
    /// goes before the window it was made for, and only the video part of SDL is shut down.
    /// </summary>
    public static void Close()
    {
        if (context != null)
            SDL_GL_DestroyContext(context);
        if (window != null)
            SDL_DestroyWindow(window);
        context = null;
        window = null;
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    public static void Swap() => SDL_GL_SwapWindow(window);

    /// <summary>
    /// Counts the display refreshes to wait for at each swap; 0 does not wait.
    /// </summary>
    public static void SetVSync(int count) => SDL_GL_SetSwapInterval(count);

    public static void SetTitle(string title)
    {
        if (IsOpen)
            SDL_SetWindowTitle(window, title);
    }

    public static void Resize(int width, int height, bool fullScreen)
    {
        SDL_SetWindowFullscreen(window, fullScreen);
        if (!fullScreen)
        {
            // Pixels become window units: 1920 pixels at a density of 1.5 are 1280 units. In full
            // screen no size is set, as the window covers the display.
            var density = SDL_GetWindowPixelDensity(window);
            SDL_SetWindowSize(window, (int)MathF.Round(width / density), (int)MathF.Round(height / density));
        }
        // SDL may carry out window changes later; this waits for them, up to a time limit, so that
        // sizes read afterwards are up to date.
        SDL_SyncWindow(window);
    }

    public static void MoveTo(int x, int y)
    {
        SDL_SetWindowPosition(window, x, y);
        SDL_SyncWindow(window);
    }

    public static void KeepAwake(bool on)
    {
        if (!IsOpen)
            return;
        if (on)
            SDL_DisableScreenSaver();
        else
            SDL_EnableScreenSaver();
    }

    public static void SetTextInput(bool on)
    {
        if (!IsOpen)
            return;
        if (on)
            SDL_StartTextInput(window);
        else
            SDL_StopTextInput(window);
    }

    /// <summary>Where text is typed, in pixels from the bottom left of the picture.</summary>
    public static void SetTextArea(Rect area)
    {
        if (!IsOpen)
            return;
        var density = SDL_GetWindowPixelDensity(window);
        // SDL counts from the top left and in window units. With a picture 1080 high, an area at Y
        // 100 with height 40 and density 2 gets y = (1080 - 100 - 40) / 2 = 470. Width and height
        // are rounded up so that no part of a unit is cut off.
        var place = new SDL_Rect
        {
            x = (int)(area.X / density), y = (int)((Screen.Height - area.Y - area.Height) / density),
            w = (int)MathF.Ceiling(area.Width / density), h = (int)MathF.Ceiling(area.Height / density),
        };
        SDL_SetTextInputArea(window, &place, 0);
    }
}
