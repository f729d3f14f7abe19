/*
 * Passes the running glow of a character to its combined body renderers whenever the attribute
 * changes.
 */
using Zproto;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Characters glow while they run at full speed.</summary>
public sealed class ModelRunningMatDataAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EModelRunningMatBrightness);

    protected internal override bool IsValid => Model.EntType == EEntityType.EntChar;

    public override void OnAttrChanged()
    {
        // Switching the glow off takes this path too: IsOpen is handed on as it stands, false
        // included, along with the other values.
        if (Model.GetAttr<ModelRunningMatData>(EModelRunningMatBrightness) is { } glow)
            Model.RenderComp?.SetRunningMatBrightness(glow.IsOpen, glow.Brightness, glow.BrightHeight, glow.IsOpenBreath, (uint)EModelRenderMask.Combine);
    }
}
