/*
 * Checks how muscle values from -1 to 1 become the rotation of a bone.
 */
using Orvex.ZGame;
using VeltEngine;

namespace Crowd.Tests;

public class MuscleTests
{
    [Theory]
    [InlineData(0, 0, 0, 0, 0, 0)]
    [InlineData(-1, 0, 0, -30, 0, 0)]
    [InlineData(1, 0, 0, 90, 0, 0)]
    [InlineData(0, 0.5f, 0, 0, 45, 0)]
    [InlineData(0, 0, 1, 0, 0, -90)]     // it turns the other way
    public void Muscles_turn_a_bone_between_its_limits(float x, float y, float z, float turnX, float turnY, float turnZ)
    {
        // Below zero a value scales the lower limit and above zero the upper one: -1 gives -30
        // degrees, 0.5 gives 45. The sign of -1 turns 90 into -90 on the last axis.
        var bone = new HumanRotationData
        {
            minMuscleAngles = Vector3.One * (-30 * Mathf.Deg2Rad), maxMuscleAngles = Vector3.One * (90 * Mathf.Deg2Rad), sign = new(1, 1, -1),
            preRot = Quaternion.Euler(0, 0, 90), postRot = Quaternion.Identity,
        };
        // The turn is applied within preRot; the difference is measured in degrees.
        Assert.Equal(0, Quaternion.Angle(Quaternion.Euler(0, 0, 90) * Quaternion.Euler(turnX, turnY, turnZ), bone.TurnOf(new(x, y, z))), 0.1f);
    }
}
