/*
 * Turns the default idle clip of a model into a clip override for EIdle, at creation and on
 * change; an empty name leaves the present override alone.
 */
using Orvex.ZAnim;

namespace Orvex.ZGame;

/// <summary>A clip of its own in which a model stands.</summary>
public sealed class DefaultIdleAnimAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EAttrModelType.EModelDefaultIdleAnim);

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged()
    {
        if (Model.GetAttr<string>(EAttrModelType.EModelDefaultIdleAnim) is { Length: > 0 } clip)
            Model.SetAttr(EAttrModelType.EModelAnimOverrideByName, AnimBaseData.Rent(clip, EAnimBase.EIdle, -1));
    }
}
