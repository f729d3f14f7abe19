using Orvex.Utility;

namespace Orvex.ZGame;

/// <summary>Lets values that close a share of their gap in every frame do so equally fast at all frame rates.</summary>
static class FrameShare
{
    const float UsualFrameRate = 60;

    /// <param name="share">of the gap, in a sixtieth of a second</param>
    public static float Of(float share, float deltaTime) => 1 - MathF.Pow(1 - share, deltaTime * UsualFrameRate);

    /// <summary>Where a body looks that turns by such a share towards a direction; behind it too.</summary>
    public static Vector3 Turn(in Quaternion rotation, in Vector3 direction, float share, float deltaTime) =>
        Quaternion.Slerp(rotation, ZMathExtension.LookRotation(direction, rotation), Of(share, deltaTime)) * Vector3.Forward;
}
