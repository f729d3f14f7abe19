/*
 * Remembers the pointer's lock and visibility and passes them to the main window only when they
 * change. Input reads LockState while it applies mouse moves: under Locked the position stays put
 * and only the delta grows.
 */
namespace VeltEngine;

public static class Cursor
{
    static CursorLock lockState;
    static bool visible = true;

    public static CursorLock LockState
    {
        get => lockState;
        set
        {
            if (lockState == value)
                return;
            lockState = value;
            MainWindow.SetCursorLock(value);
        }
    }

    public static bool Visible
    {
        get => visible;
        set
        {
            if (visible == value)
                return;
            visible = value;
            MainWindow.SetCursorVisible(value);
        }
    }

    /// <summary>Shows a picture as the pointer; null brings the system's own back.</summary>
    public static void SetCursor(Texture2D? t, Vector2 hotspot) => MainWindow.SetCursorImage(t, hotspot);
}
