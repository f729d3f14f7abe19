/*
 * Checks by returned numbers alone when kept shadows are drawn anew, over how many frames, and how
 * large the pictures used for light and shadow are. A layer gets its centre first, then
 * PrepareUpdate says whether there is work, and NextStep counts that work off. Each test makes its
 * own layer or calls static methods, so none depends on another.
 */
using Halvor.Rendering;
using VeltEngine;

namespace Grade.Tests;

public sealed class KeptShadowTests
{
    [Theory]
    [InlineData(7, 0, false, false)]     // as far as it lets one go
    [InlineData(7.1f, 0, false, true)]
    [InlineData(0, 7.1f, false, true)]
    [InlineData(1, 0, true, true)]
    public void A_square_follows_who_has_gone_far_enough(float right, float up, bool isForced, bool expected)
    {
        var layer = new ShadowCacheLayer(64, 7);
        layer.SetCenterPos(new(100, 0, 50), Vector3.Right, Vector3.Up, false);
        // The first call uses up the update that the first centre caused. Were it left pending,
        // the last check could not tell a far move from a near one.
        Assert.True(layer.PrepareUpdate());
        Assert.False(layer.PrepareUpdate());
        // Along the light nothing changes.
        layer.SetCenterPos(new(100 + right, up, 90), Vector3.Right, Vector3.Up, isForced);
        // Depth went from 50 to 90, far more than 7, yet the first row expects false: only the way
        // along the two given axes counts.
        Assert.Equal(expected, layer.PrepareUpdate());
    }

    [Theory]
    [InlineData(0u, 1)]
    [InlineData(1u, 1)]
    [InlineData(5u, 5)]
    public void A_far_square_takes_as_many_frames_as_there_are_groups(uint groups, int frames)
    {
        var layer = new ShadowCacheLayer(64, 7);
        layer.SetCenterPos(default, Vector3.Right, Vector3.Up, true);
        layer.PrepareUpdate();
        // Five groups give four times false and then true; with none or one the loop is skipped
        // and the first step already ends it.
        for (var frame = 1; frame < frames; frame++)
            Assert.False(layer.NextStep(groups));
        Assert.True(layer.NextStep(groups));
    }

    /// <summary>Else edges would crawl over the ground with every step of the player.</summary>
    [Fact]
    public void Squares_move_by_whole_texels()
    {
        const int texels = 512;
        var light = Quaternion.Euler(50, 30, 0);
        for (var step = 0; step < 20; step++)
        {
            ShadowCacheUtils.CalulateCasterMatrix(light, new(300 + step * 0.013f, 50, 400), 16, texels, 1024, out var proj, out var view);
            // Where the world's origin falls in the shadow picture, in texels. If it stays on
            // whole numbers while the centre creeps by 0.013, the grid has moved by whole texels
            // only.
            var place = ZShadowUtils.GetShadowTransform(proj, view).MultiplyPoint3x4(default) * texels;
            Assert.Equal(MathF.Round(place.X), place.X, 0.05f);
            Assert.Equal(MathF.Round(place.Y), place.Y, 0.05f);
        }
    }

    /// <summary>
    /// Level 0 is half the screen, taken as 1920 by 1080 at most. Each further level halves again
    /// and rounds up: 1366 / 256 is 5.3 and gives 6.
    /// </summary>
    [Theory]
    [InlineData(2560, 1440, 0, 960, 540)]    // never more than of a full screen
    [InlineData(1366, 768, 0, 683, 384)]
    [InlineData(1366, 768, 7, 6, 3)]
    [InlineData(1920, 1080, 7, 8, 5)]
    public void Thrown_light_is_found_in_ever_smaller_pictures(int width, int height, int level, int expectedWidth, int expectedHeight) =>
        Assert.Equal(new Vector2Int(expectedWidth, expectedHeight), ZScreenSpaceGlobalIlluminationPass.SizeOf(width, height, level));

    [Theory]
    [InlineData(1920, 1080, 32)]
    [InlineData(1280, 720, 16)]
    [InlineData(40, 30, 2)]
    public void The_picture_is_looked_at_in_squares(int width, int height, int squares) => Assert.Equal(squares, ZHizShadowMaskPass.TilesFor(new(64, 64), new(width, height)));
}
