/*
 * Carries the model's emission colour; changes to it are notified.
 */
using Orvex.ZGame.Pure;
using VeltEngine;

namespace Orvex.ZGame;

[NotifyChanged]
public struct ModelAttrEmissionColorComponent
{
    public Color Color;
}
