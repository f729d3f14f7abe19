/*
 * Holds the same data as EffectDissolutionComponent plus the id of an effect.
 */
using Orvex.ZGame.Pure;
using VeltEngine;

namespace Orvex.ZGame;

[NotifyChanged]
public struct EffectSpecialDissolutionComponent
{
    public float Value;
    public Color Color;
    public long EffectId;
}
