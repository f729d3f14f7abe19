/*
 * Reads the resolutions of displays from SDL, in pixels. The default id stands for no display and
 * gets Screen's size at 60 Hz.
 */
using SDL;
using static SDL.SDL3;

namespace VeltEngine;

internal static unsafe class DisplayModes
{
    public static SDL_DisplayID OfWindow => MainWindow.IsOpen ? MainWindow.DisplayId : default;

    public static Resolution Current(SDL_DisplayID display)
    {
        var mode = display == default ? null : SDL_GetDesktopDisplayMode(display);
        return mode == null ? new Resolution(Screen.Width, Screen.Height, 60) : Convert(mode);
    }

    public static Resolution[] All(SDL_DisplayID display)
    {
        // Sorts by width, height and rate, and drops equals, so modes that round to the same
        // numbers appear once.
        var found = new SortedSet<Resolution>(Comparer<Resolution>.Create((a, b) =>
            (a.Width, a.Height, a.RefreshRate).CompareTo((b.Width, b.Height, b.RefreshRate)))) { Current(display) };
        if (display != default)
        {
            using var modes = SDL_GetFullscreenDisplayModes(display);
            for (var i = 0; i < (modes?.Count ?? 0); i++)
            {
                var mode = modes![i];
                found.Add(Convert(&mode));
            }
        }
        return [.. found];
    }

    /// <summary>
    /// SDL's mode sizes are not pixels yet: a width of 1440 at density 2 gives 2880.
    /// </summary>
    static Resolution Convert(SDL_DisplayMode* mode) => new(
        (int)MathF.Round(mode->w * mode->pixel_density), (int)MathF.Round(mode->h * mode->pixel_density), (int)MathF.Round(mode->refresh_rate));
}
