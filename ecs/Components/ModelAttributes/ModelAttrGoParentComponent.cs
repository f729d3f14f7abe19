/*
 * Keeps the model's parent link, or null when none is set.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct ModelAttrGoParentComponent
{
    public ModelParentData? Value;
}
