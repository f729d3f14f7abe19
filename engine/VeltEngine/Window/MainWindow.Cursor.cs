/*
 * Controls the mouse pointer of the window: whether it is locked or confined, whether it shows,
 * and what image it has. The calls do nothing until the window is open. The current custom cursor
 * is owned here through one static field, and a change of lock also resets the place that the
 * motion code remembers for remote pointers.
 */
using SDL;
using static SDL.SDL3;

namespace VeltEngine;

internal static unsafe partial class MainWindow
{
    static SDL_Cursor* cursor;

    public static void SetCursorLock(CursorLock state)
    {
        if (!IsOpen)
            return;
        // Without this the first locked motion of a remote pointer would be measured from a place
        // remembered before the change.
        lastPlace = null;
        SDL_SetWindowRelativeMouseMode(window, state == CursorLock.Locked);
        SDL_SetWindowMouseGrab(window, state == CursorLock.Confined);
    }

    public static void SetCursorVisible(bool on)
    {
        if (!IsOpen)
            return;
        if (on)
            SDL_ShowCursor();
        else
            SDL_HideCursor();
    }

    public static void SetCursorImage(Texture2D? image, Vector2 hotspot)
    {
        if (!IsOpen)
            return;
        var old = cursor;
        cursor = null;
        if (image is not null)
        {
            // The system wants the top row first.
            var rows = new Color32[image.Width * image.Height];
            // Rows are swapped end for end: in an image 3 high, row 2 is copied to row 0, row 1
            // stays, and row 0 goes to row 2.
            var pixels = image.GetPixels<Color32>();
            for (var y = 0; y < image.Height; y++)
                pixels.Slice((image.Height - 1 - y) * image.Width, image.Width).CopyTo(rows.AsSpan(y * image.Width));
            fixed (Color32* data = rows)
            {
                // The surface only points at the pixels, so it must be used up and destroyed while
                // they are pinned.
                var surface = SDL_CreateSurfaceFrom(image.Width, image.Height, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, (nint)data, image.Width * 4);
                cursor = SDL_CreateColorCursor(surface, (int)hotspot.X, (int)hotspot.Y);
                SDL_DestroySurface(surface);
            }
        }
        // The new cursor, or the default one if there is no image or creating it failed, is set
        // before the old one is destroyed, so the cursor in use is not freed.
        SDL_SetCursor(cursor != null ? cursor : SDL_GetDefaultCursor());
        if (old != null)
            SDL_DestroyCursor(old);
    }
}
