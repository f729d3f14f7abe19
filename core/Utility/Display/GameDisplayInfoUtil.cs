using VeltEngine;

namespace Orvex.Utility;

/// <summary>Displays and resolutions, for the settings screens.</summary>
public static class GameDisplayInfoUtil
{
    /// <summary>Whoever needs the displays' places fills it, as with <see cref="VeltEngine.Display.GetLayout"/>.</summary>
    public static List<DisplayInfo> AllDisplayInfos { get; } = [];

    public static int GetAllDisplayCount() => VeltEngine.Display.All.Length;

    public static void GetMainDisplay(out int renderingWidth, out int renderingHeight, out int sysWidth, out int sysHeight)
    {
        var main = VeltEngine.Display.All[0];
        (renderingWidth, renderingHeight, sysWidth, sysHeight) = (main.RenderingWidth, main.RenderingHeight, main.SystemWidth, main.SystemHeight);
    }

    /// <summary>The size that a display is drawn at; false for a number that no display has.</summary>
    public static bool GetDisplayRenderingWidthAndHeight(int index, out int width, out int height)
    {
        var displays = VeltEngine.Display.All;
        (width, height) = index < displays.Length ? (displays[index].RenderingWidth, displays[index].RenderingHeight) : default;
        return index < displays.Length;
    }

    /// <summary>The display's own size.</summary>
    public static bool GetDisplaySystemWidthAndHeight(int index, out int width, out int height)
    {
        var displays = VeltEngine.Display.All;
        (width, height) = index < displays.Length ? (displays[index].SystemWidth, displays[index].SystemHeight) : default;
        return index < displays.Length;
    }

    public static int GetDisplayInfoCount() => AllDisplayInfos.Count;

    public static List<DisplayInfo> GetAllDisplayInfo() => AllDisplayInfos;

    public static List<string> GetAllDisplayInfoName() => AllDisplayInfos.ConvertAll(display => display.Name);

    /// <summary>The first display stands in for one that the list does not have.</summary>
    public static int GetCurWindowOnScreenIndex() => AllDisplayInfos.Count == 0 ? 0 : Math.Max(0, AllDisplayInfos.IndexOf(VeltEngine.Display.MainWindow));

    public static bool ChangeGameMainWindow(int displayIndex)
    {
        if (displayIndex >= AllDisplayInfos.Count)
            return false;
        VeltEngine.Display.MoveMainWindow(AllDisplayInfos[displayIndex], default);
        return true;
    }

    public static List<DisplayScreenInfo> GetAllScreenResolutions() => DistinctSizes(Screen.Resolutions);

    public static DisplayScreenInfo GetCurrentScreenResolution()
    {
        var current = Screen.CurrentResolution;
        return new(current.Width, current.Height);
    }

    /// <summary>Leaves out neighbours that differ only in their refresh rate.</summary>
    internal static List<DisplayScreenInfo> DistinctSizes(ReadOnlySpan<Resolution> resolutions)
    {
        var sizes = new List<DisplayScreenInfo>();
        foreach (var resolution in resolutions)
            if (sizes.Count == 0 || sizes[^1].Width != resolution.Width || sizes[^1].Height != resolution.Height)
                sizes.Add(new(resolution.Width, resolution.Height));
        return sizes;
    }
}
