/*
 * Multiplies an integer vector's three components, signs included, into one number.
 */
using VeltEngine;

namespace Orvex.Utility.MathExt;

public static class Vector3IntExtent
{
    public static int GetVolume(this Vector3Int vec) => vec.X * vec.Y * vec.Z;
}
