namespace VeltEngine;

/// <summary>Size of the drawn picture, and how the window shows it.</summary>
public static class Screen
{
    static bool fullScreen;
    static int sleepTimeout;

    public static int Width { get; private set; } = 1280;
    public static int Height { get; private set; } = 720;

    /// <summary>Raised after the picture's size changed.</summary>
    internal static event Action? Resized;

    public static bool FullScreen
    {
        get => fullScreen;
        set
        {
            if (fullScreen != value)
                SetResolution(Width, Height, value);
        }
    }

    /// <summary>-1 keeps the display awake; any other value leaves it to the system.</summary>
    public static int SleepTimeout
    {
        get => sleepTimeout;
        set
        {
            sleepTimeout = value;
            MainWindow.KeepAwake(value == -1);
        }
    }

    public static Resolution CurrentResolution => DisplayModes.Current(DisplayModes.OfWindow);

    /// <summary>Full-screen sizes of the window's display, smallest first.</summary>
    public static Resolution[] Resolutions => DisplayModes.All(DisplayModes.OfWindow);

    /// <summary>In full screen the picture keeps this size and is stretched to the display; a window takes the size itself.</summary>
    public static void SetResolution(int width, int height, bool fullScreen)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(width, 1);
        ArgumentOutOfRangeException.ThrowIfLessThan(height, 1);
        Screen.fullScreen = fullScreen;
        SetSize(width, height);
        if (MainWindow.IsOpen)
            MainWindow.Resize(width, height, fullScreen);
    }

    /// <summary>The window has a new size.</summary>
    internal static void Follow(int width, int height)
    {
        if (!fullScreen && width > 0 && height > 0)
            SetSize(width, height);
    }

    static void SetSize(int width, int height)
    {
        if (Width == width && Height == height)
            return;
        (Width, Height) = (width, height);
        Resized?.Invoke();
    }
}
