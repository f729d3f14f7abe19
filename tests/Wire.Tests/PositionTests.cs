/*
 * Checks how a place becomes a position message: a yaw of -90 arrives as 270, while a direction
 * given directly stays -5.
 */
using Orvex.Utility;

namespace Wire.Tests;

public class PositionTests
{
    [Fact]
    public void A_place_goes_to_the_server_with_its_direction()
    {
        var position = ZMathExtension.Vector3ToPosition(new Vector3(1, 2, 3), Quaternion.Euler(10, -90, 0));
        Assert.Equal((1, 2, 3), (position.X, position.Y, position.Z));
        Assert.Equal(270, position.Dir, 0.001f);
        Assert.Equal(-5, ZMathExtension.Vector3ToPosition(default, -5).Dir);
    }
}
