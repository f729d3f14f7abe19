using SDL;
using static SDL.SDL3;

namespace VeltEngine;

/// <summary>The monitors; the first one holds the window.</summary>
public sealed class Display
{
    Display(int renderingWidth, int renderingHeight, int systemWidth, int systemHeight) =>
        (RenderingWidth, RenderingHeight, SystemWidth, SystemHeight) = (renderingWidth, renderingHeight, systemWidth, systemHeight);

    /// <summary>Size of what is drawn there: the frame on the window's display, the display's own elsewhere.</summary>
    public int RenderingWidth { get; }
    public int RenderingHeight { get; }
    public int SystemWidth { get; }
    public int SystemHeight { get; }

    public static Display[] All
    {
        get
        {
            var own = MainWindow;
            var all = new List<Display> { new(Screen.Width, Screen.Height, own.Width, own.Height) };
            var layout = new List<DisplayInfo>();
            GetLayout(layout);
            foreach (var other in layout)
                if (other != own)
                    all.Add(new(other.Width, other.Height, other.Width, other.Height));
            return [.. all];
        }
    }

    /// <summary>The display that shows the window.</summary>
    public static DisplayInfo MainWindow => InfoOf(DisplayModes.OfWindow);

    public static void GetLayout(List<DisplayInfo> into)
    {
        into.Clear();
        if (VeltEngine.MainWindow.IsOpen)
        {
            using var displays = SDL_GetDisplays();
            for (var i = 0; i < (displays?.Count ?? 0); i++)
                into.Add(InfoOf(displays![i]));
        }
        if (into.Count == 0)
            into.Add(MainWindow);
    }

    /// <summary>Puts the window on a display, at a place measured from its upper left corner. Done a frame later.</summary>
    public static AsyncOperation MoveMainWindow(in DisplayInfo display, Vector2Int position)
    {
        if (VeltEngine.MainWindow.IsOpen)
            VeltEngine.MainWindow.MoveTo(display.WorkArea.X + position.X, display.WorkArea.Y + position.Y);
        var operation = new AsyncOperation();
        MainThread.Context.Post(_ => operation.Complete(), null);
        return operation;
    }

    static unsafe DisplayInfo InfoOf(SDL_DisplayID display)
    {
        var mode = DisplayModes.Current(display);
        var area = new SDL_Rect { w = mode.Width, h = mode.Height };
        if (display != default)
            SDL_GetDisplayUsableBounds(display, &area);
        var name = display == default ? "none" : SDL_GetDisplayName(display) ?? "";
        return new DisplayInfo(name, mode.Width, mode.Height, new RectInt(area.x, area.y, area.w, area.h), mode.RefreshRate);
    }
}
