/*
 * Plays the clip named by the object state attribute on the base layer; without data, a clip name
 * or a body, what plays is left alone.
 */
namespace Orvex.ZGame;

/// <summary>Things of the scene play single clips.</summary>
public sealed class AnimObjAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EAttrModelType.EModelAnimObjState);

    public override void OnAttrChanged()
    {
        if (Model.GetAttr<AnimObjData>(EAttrModelType.EModelAnimObjState) is { clipName: { Length: > 0 } clip } data)
            Model.AnimComp?.PlayManualClip(clip, EAnimLayer.BaseLayer, data.fadeDuration, data.normalizedTime, false, data.stayLastFrame, -1, 1, -1);
    }
}
