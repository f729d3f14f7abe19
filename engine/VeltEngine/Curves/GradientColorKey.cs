/*
 * Pairs a colour with its time; ColorGradient takes the alpha from elsewhere.
 */
namespace VeltEngine;

public struct GradientColorKey
{
    public Color Color;
    public float Time;
}
