namespace Orvex.Hud;

/// <summary>What people say, in bubbles over their heads.</summary>
public sealed class HudBubbleRender() : HudRender<HudBubbleRender, HudBubble>(EHudClass.EBubble)
{
    /// <summary>Whoever speaks again says only the new thing.</summary>
    /// <param name="showFormatTime">seconds that the text counts down, 0 for none</param>
    /// <param name="showTime">seconds; below 1 for the usual time</param>
    public void ShowTalk(long bubbleId, string szTalk, float showFormatTime, float showTime, EHudTalkType talkType, HudLayoutGroups groups, Func<Vector3> getHudPos) =>
        Add<HudBubble>(bubbleId, getHudPos).Init(bubbleId, szTalk, showTime, showFormatTime, talkType, groups);

    public void EraseTalk(long bubbleId) => Release(bubbleId);

    public HudBubble? GetTalk(long bubbleId) => Get(bubbleId);

    protected override void OnFinished(long id) => HudLayoutCacheMgr.Instance.SetDirty(id);
}
