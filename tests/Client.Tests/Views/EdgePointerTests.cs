using Orvex.ZUi;
using VeltEngine;

namespace Client.Tests;

public sealed class EdgePointerTests(RunningGame game) : ViewStage(game)
{
    /// <summary>A target to the right, above, and behind the camera, where all is turned.</summary>
    [Theory]
    [InlineData(1900, 540, 1, 0, 548.57, 0)]
    [InlineData(960, 1500, 1, 90, 0, 360)]
    [InlineData(-500, 540, 1, 180, -548.57, 0)]
    [InlineData(1500, 540, -1, 180, -548.57, 0)]
    [InlineData(1560, 1140, 1, 45, 301, 301)]
    public void A_pointer_stands_where_its_target_is(float x, float y, float depth, float angle, float left, float up)
    {
        var pointer = Add<ZImage>().RectTransform;
        Assert.Equal(angle, ScreenEdge.AngleOf(new(x, y, depth), new(1920, 1080)), 0.01f);
        ScreenEdge.Place(pointer, angle, new(1920, 1080));
        Assert.Equal(left, pointer.AnchoredPosition.X, 1f);
        Assert.Equal(up, pointer.AnchoredPosition.Y, 1f);

        // Its tip, which hangs down at rest, is turned outwards.
        var tip = pointer.LocalRotation * new Vector3(0, -1, 0);
        Assert.Equal(MathF.Cos(angle * Mathf.Deg2Rad), tip.X, 0.01f);
        Assert.Equal(MathF.Sin(angle * Mathf.Deg2Rad), tip.Y, 0.01f);
    }
}
