/*
 * Sends the list of part states to the monster renderers when it changes; a null or empty list
 * sends nothing, so emptying the attribute clears nothing here.
 */
using DAraz.Pool.Collections;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Parts of a great body that are hurt.</summary>
public sealed class ModelPartStateAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EModelPartStateChange);

    public override void OnAttrChanged()
    {
        if (Model.GetAttr<ZList<Vector4>>(EModelPartStateChange) is { Count: > 0 } parts)
            Model.RenderComp?.SetBodyPartState(parts, (uint)EModelRenderMask.Monster);
    }
}
