/*
 * Pairs an opacity with its time, apart from a gradient's colour keys.
 */
namespace VeltEngine;

public struct GradientAlphaKey
{
    public float Alpha, Time;
}
