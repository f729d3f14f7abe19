/*
 * Holds the plain floats of one key, which an AnimationCurve keeps in its blob array.
 */
namespace Orvex.ZGame;

public struct KeyFrame
{
    public float v, inTan, outTan, time;
}
