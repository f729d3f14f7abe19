using Zproto;

namespace Orvex.Utility;

/// <summary>Adds to the math of the client what needs the messages of the servers.</summary>
public static class PositionMath
{
    extension(ZMathExtension)
    {
        public static Position Vector3ToPosition(in Vector3 vector, float angle) => new() { X = vector.X, Y = vector.Y, Z = vector.Z, Dir = angle };

        /// <summary>The direction is where the rotation looks, seen from above.</summary>
        public static Position Vector3ToPosition(in Vector3 vector, in Quaternion rot) => ZMathExtension.Vector3ToPosition(vector, (rot.EulerAngles.Y + 360) % 360);
    }
}
