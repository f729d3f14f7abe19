/*
 * Keeps the layer number of the model's game object, with change notification.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct ModelAttrGoLayerComponent
{
    public int Value;
}
