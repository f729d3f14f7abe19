using VeltEngine;

namespace Orvex.Launch;

/// <summary>The size that the client draws in: chosen by the quality settings, or by the player.</summary>
public static class ResolutionManager
{
    const string FULL_SCREEN_KEY = "QJX_FULLSCREEN", SCREEN_WIDTH_KEY = "QJX_SCREEN_WIDTH", SCREEN_HEIGHT_KEY = "QJX_SCREEN_HEIGHT";
    const float DefaultWidth = 1704, DefaultHeight = 960;

    /// <summary>Sizes are multiples of this.</summary>
    const int Step = 4;

    /// <summary>Of width by height: 1366 by 768 counts as 16 by 9.</summary>
    const float ShapeTolerance = 0.01f;

    static int curResolutionWidth_, curResolutionHeight_;
    static bool curIsFullScreen_;

    // Until somebody chooses, the window has its own size.
    public static int CurResolutionWidth => curResolutionWidth_ > 0 ? curResolutionWidth_ : Screen.Width;
    public static int CurResolutionHeight => curResolutionHeight_ > 0 ? curResolutionHeight_ : Screen.Height;
    public static bool IsFullScreen => curIsFullScreen_;

    /// <summary>Fills the display with a picture of at least this size where the display is that large, in the display's proportions.</summary>
    public static void SetMobileResolution(float width, float height)
    {
        var display = Display.All[0];
        var (newWidth, newHeight) = Fit(width, height, display.SystemWidth, display.SystemHeight);
        if (newWidth == curResolutionWidth_ && newHeight == curResolutionHeight_)
            return;
        (curResolutionWidth_, curResolutionHeight_, curIsFullScreen_) = (newWidth, newHeight, true);
        Screen.SetResolution(newWidth, newHeight, true);
    }

    public static void CheckDefaultResolution() => SetMobileResolution(DefaultWidth, DefaultHeight);

    /// <summary>As the player had it last time. The display may be another one since.</summary>
    public static void Restore()
    {
        if (!Preferences.HasKey(SCREEN_WIDTH_KEY))
            return;
        var (width, height, fullScreen) = (Math.Max(Preferences.GetInt(SCREEN_WIDTH_KEY), Step), Math.Max(Preferences.GetInt(SCREEN_HEIGHT_KEY), Step), Preferences.GetInt(FULL_SCREEN_KEY) > 0);
        var display = Screen.CurrentResolution;
        if (!fullScreen && (width > display.Width || height > display.Height))
            return;
        if (fullScreen && !HasShapeOfDisplay(width, height))
            (width, height) = (display.Width, display.Height);
        SetResolution(width, height, fullScreen);
    }

    /// <summary>In full screen a picture of another shape is stretched.</summary>
    public static bool HasShapeOfDisplay(int width, int height)
    {
        var display = Screen.CurrentResolution;
        return MathF.Abs((float)width / height - (float)display.Width / display.Height) < ShapeTolerance;
    }

    /// <summary>The player's own choice, which is kept.</summary>
    public static void SetResolution(int width, int height, bool fullScreen)
    {
        (curResolutionWidth_, curResolutionHeight_, curIsFullScreen_) = (width, height, fullScreen);
        Screen.SetResolution(width, height, fullScreen);
        Preferences.SetInt(SCREEN_WIDTH_KEY, width);
        Preferences.SetInt(SCREEN_HEIGHT_KEY, height);
        Preferences.SetInt(FULL_SCREEN_KEY, fullScreen ? 1 : 0);
    }

    internal static (int Width, int Height) Fit(float width, float height, int nativeWidth, int nativeHeight)
    {
        var scale = Math.Min(Math.Max(width / nativeWidth, height / nativeHeight), 1);
        return (Lower((int)(nativeWidth * scale)), Lower((int)(nativeHeight * scale)));
    }

    static int Lower(int size) => size - size % Step;
}
