/*
 * Checks how a window's size is stored and restored on a smaller display, and how the picture's
 * size is fitted to a display's proportions. Restoring needs a running engine and works on the
 * size last given to SetResolution, whereas Fit is plain arithmetic.
 */
using Orvex.Launch;
using VeltEngine;

namespace Client.Tests;

public sealed class ResolutionTests
{
    [Theory]
    [InlineData(1024, 576, 1024, 576)]
    [InlineData(2560, 1440, 1280, 720)]   // chosen on a larger display
    public void A_window_comes_back_where_the_display_has_room_for_it(int width, int height, int expectedWidth, int expectedHeight)
    {
        EngineHost.Start(new HostOptions { Headless = true });
        ResolutionManager.SetResolution(width, height, false);
        Screen.SetResolution(1280, 720, false);
        ResolutionManager.Restore();
        Assert.Equal((expectedWidth, expectedHeight), (Screen.Width, Screen.Height));
        // The stored size is replaced before the engine stops, so that 2560 by 1440 is not left
        // behind.
        ResolutionManager.SetResolution(1280, 720, false);
        EngineHost.Stop();
    }

    /// <summary>
    /// In the first row the height of 960 is kept and the width is 960 * 2400 / 1080 = 2133.3,
    /// lowered to 2132 as a multiple of four. In the last, 768 * 1600 / 900 = 1365.3 becomes 1364.
    /// </summary>
    [Theory]
    [InlineData(1704, 960, 2400, 1080, 2132, 960)]    // one side fits, the display's proportions stay
    [InlineData(1704, 960, 1600, 720, 1600, 720)]     // never more than the display has
    [InlineData(1280, 720, 1920, 1080, 1280, 720)]
    [InlineData(1366, 768, 1600, 900, 1364, 768)]     // multiples of four
    public void The_picture_fits_the_display(float width, float height, int nativeWidth, int nativeHeight, int expectedWidth, int expectedHeight) =>
        Assert.Equal((expectedWidth, expectedHeight), ResolutionManager.Fit(width, height, nativeWidth, nativeHeight));
}
