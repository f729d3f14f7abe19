/*
 * Carries three stencil numbers, packed in one Vector3 attribute, to the renderers on creation and
 * on change.
 */
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Who stands before whom, wherever they are.</summary>
public sealed class ModelStencilAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EModelMatStencil);

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged()
    {
        // X is the value, Y the compare function and Z the tag; the casts drop any fraction.
        if (Model.TryGetAttr<Vector3>(EModelMatStencil, out var stencil))
            Model.RenderComp?.SetStencilParam((int)stencil.X, (int)stencil.Y, (int)stencil.Z, (uint)EModelRenderMask.All);
    }
}
