/*
 * Closes a model's eyes for a moment at random intervals. Update adds up time, and once the
 * interval is over it asks CanBlink, hands the clips to the model's AnimHeadComp and draws the
 * next interval. The eye clip's name comes from a prefix in the model's attributes, read when the
 * model is loaded and again on UpdateBlinkClipName.
 */
using DAraz.Interface;
using Halvor;
using Halvor.Table;
using Orvex.Util;
using VeltEngine;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Lets eyes blink now and then, unless something else holds the face.</summary>
public sealed class AnimBlinkComp : ZModelComp, IUpdate
{
    const string BLINK_EYE_CLIP_NAME = "e_close_01";
    const float Usual = 0.5f, First = 8, Soonest = 4, Latest = 8;

    /// <summary>
    /// Ordered by region and ending with the eyes, since CanBlink and OnDestroy reach the eye clip
    /// as clips[^1]. The empty entries send their regions back to the base face.
    /// </summary>
    readonly List<string> clips = ["", "", ""];
    float curTime_, intervalTime_ = First, lastInterval_;

    public override EModelLod CullLod => EModelLod.ELod2;
    public override EModelLodCheckType LodType => EModelLodCheckType.EHead;

    /// <summary>How the addresses of a model's eye clips begin; null if it has none.</summary>
    public static string? EyePrefixOf(ZModel model) =>
        model.GetAttr<string>(EModelAnimHeadEyePrefix) is { Length: > 0 } eyes ? eyes : model.GetAttr<string>(EModelAnimHeadBasePrefix) is { Length: > 0 } face ? face : null;

    /// <summary>After the model got other eyes.</summary>
    public void UpdateBlinkClipName()
    {
        if (EyePrefixOf(Model) is { } prefix)
            clips[(int)Orvex.ZAnim.EAnimHeadLayerBase.EyeLayer] = prefix + BLINK_EYE_CLIP_NAME;
    }

    public void Update(float deltaTime)
    {
        if ((curTime_ += deltaTime) <= intervalTime_)
            return;
        // A refused blink resets the time as well, so it is not made up for as soon as the face is
        // free.
        if (CanBlink)
            Model.AnimHeadComp?.PlayManualClips(clips, null, -1, 0, lastInterval_);
        (curTime_, intervalTime_) = (0, EngineRandom.Range(Soonest, Latest));
    }

    bool CanBlink
    {
        get
        {
            if (clips[^1] == "" || Model.GetAttrEmoteInfoEmoteId() > 0 || Mathf.Approximately(Model.GetAttrAnimSpeed(), 0) || Model.TryGetAttr<float>(EModelAnimPersistTime, out var held) && held >= 0)
                return false;
            // An expression with a lastInterval of 2 blocks blinks until 2 seconds after its
            // startTime; one with a negative lastInterval blocks them as long as it is set.
            return Model.GetAttr<AnimHeadData>(EModelAnimHeadState) is not { headClips.Count: > 0 } data || data.lastInterval >= 0 && ZTimeUtils.FrameTime - data.startTime >= data.lastInterval;
        }
    }

    protected override void OnCreate() => lastInterval_ = ZGlobalMgr<Global>.Instance.BlinkEyeLastTime is > 0 and var given ? given : Usual;

    protected override void OnLoaded() => UpdateBlinkClipName();

    protected override void OnUnload() => curTime_ = 0;

    protected override void OnDestroy() => (clips[^1], intervalTime_) = ("", First);
}
