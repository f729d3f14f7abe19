/*
 * Checks how GameDisplayInfoUtil folds resolutions into sizes and what it answers for a display
 * that does not exist.
 */
using Orvex.Utility;
using VeltEngine;

namespace Core.Tests;

public class DisplayTests
{
    /// <summary>
    /// Only neighbours are merged: in the second case 1280x720 comes back after 1920x1080 and is
    /// listed again.
    /// </summary>
    [Theory]
    [InlineData("1280x720@60 1280x720@144 1920x1080@60", "1280x720 1920x1080")]
    [InlineData("1280x720@60 1920x1080@60 1280x720@60", "1280x720 1920x1080 1280x720")]
    public void Resolutions_that_differ_in_their_rate_are_one(string all, string sizes)
    {
        var resolutions = all.Split(' ', 'x', '@').Select(int.Parse).Chunk(3).Select(part => new Resolution(part[0], part[1], part[2]));
        Assert.Equal(sizes, string.Join(' ', GameDisplayInfoUtil.DistinctSizes([.. resolutions]).Select(size => $"{size.Width}x{size.Height}")));
    }

    [Fact]
    public void A_display_that_is_not_there_has_no_size()
    {
        // Indexes start at 0, so the count itself is the first index without a display.
        Assert.False(GameDisplayInfoUtil.GetDisplayRenderingWidthAndHeight(GameDisplayInfoUtil.GetAllDisplayCount(), out var width, out var height));
        Assert.Equal((0, 0), (width, height));
        Assert.False(GameDisplayInfoUtil.ChangeGameMainWindow(0));
        Assert.Equal(0, GameDisplayInfoUtil.GetCurWindowOnScreenIndex());
    }
}
