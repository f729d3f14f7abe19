/*
 * Passes the shadow flag to the renderers and to Lua, on creation and on each change.
 */
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Whether others throw their shadows on the model.</summary>
public sealed class ModelSampleShadowAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EModelSampleShadowBool);

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged()
    {
        // Without a value neither of them is told, so the call from OnCreate does not push a
        // default false.
        if (!Model.TryGetAttr<bool>(EModelSampleShadowBool, out var isShaded))
            return;
        Model.RenderComp?.SetSampleShadowBool(isShaded, (uint)EModelRenderMask.All);
        CallLuaBridge.DispatchEvent("ModelSampleShadowBool", isShaded);
    }
}
