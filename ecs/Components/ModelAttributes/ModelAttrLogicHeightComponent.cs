/*
 * Keeps the model's logic height as one float, with change notification.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct ModelAttrLogicHeightComponent
{
    public float Value;
}
