/*
 * Carries the stone look: a colour with range, and a MatCap colour with intensity.
 */
using Orvex.ZGame.Pure;
using VeltEngine;

namespace Orvex.ZGame;

[NotifyChanged]
public struct ModelAttrStoneComponent
{
    public Color Color;
    public float Range;
    public Color MatCapColor;
    public float MatCapIntensity;
}
