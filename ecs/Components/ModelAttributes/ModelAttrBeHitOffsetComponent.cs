/*
 * Keeps a model's be-hit offset as one float, with change notification.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct ModelAttrBeHitOffsetComponent
{
    public float Value;
}
