/*
 * Applies the raise height to the renderers and tells Lua of it, on creation and whenever a
 * watched attribute changes.
 */
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Heels.</summary>
public sealed class ModelRaiseHeightAttrWatcher : ZModelAttrWatcher
{
    /// <summary>
    /// SetRaiseHeight multiplies by PinchHeight, so a new pinch means sending the same height
    /// again.
    /// </summary>
    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EModelPinchHeight, EModelMatRaiseHeight);

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged()
    {
        if (!Model.TryGetAttr<float>(EModelMatRaiseHeight, out var height))
            return;
        Model.RenderComp?.SetRaiseHeight(height, (uint)EModelRenderMask.All);
        CallLuaBridge.DispatchEvent("ModelMatRaiseHeight", height);
    }
}
