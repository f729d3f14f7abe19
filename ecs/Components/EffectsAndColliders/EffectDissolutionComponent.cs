/*
 * Holds the amount and colour of an effect's dissolution, marked NotifyChanged.
 */
using Orvex.ZGame.Pure;
using VeltEngine;

namespace Orvex.ZGame;

[NotifyChanged]
public struct EffectDissolutionComponent
{
    public float Value;
    public Color Color;
}
