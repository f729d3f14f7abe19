/*
 * Declares the tracks and clips for events, input, screens and ghost images. Most of them only
 * close the generic bases over a record type, so that the record can lie on a timeline.
 * EventBehaviour adds what is needed to edit an event, and GhostBehaviour acts in a preview, where
 * it spawns images of the attacker at a rate taken from a curve.
 */
using Orvex.ZGame;
using VeltEngine;

namespace Magic;

// Clips that carry cues for the game's rules, its input and its screens.

public sealed class EventTrack : TrackAssetEx<EventBehaviour>;
public sealed class EventTrigger : PlayableAssetEx<EventBehaviour>;

public sealed class ShowEventTrack : TrackAssetEx<ShowEventBehaviour>;
public sealed class ShowEventClip : PlayableAssetEx<ShowEventBehaviour>;

public sealed class FashionChangeTrack : TrackAssetEx<FashionChangeBehaviour>;
public sealed class FashionChangeClip : PlayableAssetEx<FashionChangeBehaviour>;

public sealed class HudHideShowCtrlTrack : TrackAssetEx<RecordBehaviour<HudHideShowData>>;
public sealed class HudHideShowCtrl : PlayableAssetEx<RecordBehaviour<HudHideShowData>>;

public sealed class IgnoreForceTrack : TrackAssetEx<RecordBehaviour<IgnoreForceData>>;
public sealed class IgnoreForce : PlayableAssetEx<RecordBehaviour<IgnoreForceData>>;

/// <summary>
/// Carries the same record as IgnoreForce and differs from it in its type alone.
/// </summary>
public sealed class IgnoreForceClip : PlayableAssetEx<RecordBehaviour<IgnoreForceData>>;

public sealed class InputMaskTrack : TrackAssetEx<RecordBehaviour<InputMaskData>>;
public sealed class InputMask : PlayableAssetEx<RecordBehaviour<InputMaskData>>;

public sealed class CtrlResultTrack : TrackAssetEx<RecordBehaviour<ResultCtrlData>>;
public sealed class CtrlResultClip : PlayableAssetEx<RecordBehaviour<ResultCtrlData>>;

public sealed class BossUITopTrack : TrackAssetEx<RecordBehaviour<BossUITopShowData>>;
public sealed class BossUITopClip : PlayableAssetEx<RecordBehaviour<BossUITopShowData>>;

public sealed class DamageHudTrack : TrackAssetEx<RecordBehaviour<DamageHudData>>;
public sealed class DamageHudClip : PlayableAssetEx<RecordBehaviour<DamageHudData>>;

public sealed class LoadingEffectTrack : TrackAssetEx<RecordBehaviour<LoadingShowData>>;
public sealed class LoadingEffectClip : PlayableAssetEx<RecordBehaviour<LoadingShowData>>;

public sealed class UIProfessionBuffEffectTrack : TrackAssetEx<RecordBehaviour<UIProfessionBuffEffectData>>;
public sealed class UIProfessionBuffEffectClip : PlayableAssetEx<RecordBehaviour<UIProfessionBuffEffectData>>;

public sealed class UISkillEffectTrack : TrackAssetEx<RecordBehaviour<UIEffectData>>;
public sealed class UISkillEffectClip : PlayableAssetEx<RecordBehaviour<UIEffectData>>;

public sealed class UISkillSlotClipTrack : TrackAssetEx<RecordBehaviour<UISkillSlotCtrlInfo>>;
public sealed class UISkillSlotClip : PlayableAssetEx<RecordBehaviour<UISkillSlotCtrlInfo>>;

public sealed class UISkillWarningClipTrack : TrackAssetEx<RecordBehaviour<UISkillWarningInfo>>;
public sealed class UISkillWarningClip : PlayableAssetEx<RecordBehaviour<UISkillWarningInfo>>;

public sealed class GhostTrack : TrackAssetEx<GhostBehaviour>;
public sealed class GhostClip : PlayableAssetEx<GhostBehaviour>;

[Serializable]
public sealed class EventBehaviour : RecordBehaviour<EventData>
{
    /// <summary>What the event is made after.</summary>
    public SkillEventTemplate template = new();

    /// <summary>The part of the skill that it belongs to; -1 for none.</summary>
    public int bindLogicItemId = -1;

    public int curRectType_;
    public Scenode? previewObj1_;
    public EventHandleTool? handleTool;

    /// <summary>
    /// Answers no for the game, so the fields here for previewing and handling serve the timeline
    /// only.
    /// </summary>
    protected override bool RunInGame() => false;

    /// <summary>
    /// Lets go of the preview object after the base has released its own; template and
    /// bindLogicItemId keep their values.
    /// </summary>
    public override void Release()
    {
        base.Release();
        previewObj1_ = null;
    }
}

[Serializable]
public sealed class ShowEventBehaviour : RecordBehaviour<ShowEventData>;

[Serializable]
public sealed class FashionChangeBehaviour : RecordBehaviour<FashionChangeData>;

/// <summary>Lets the attacker of a preview leave images behind.</summary>
[Serializable]
public sealed class GhostBehaviour : LastingBehaviour<GhostData>
{
    /// <summary>How much of the next image is due; below 0 before the first.</summary>
    float scaleTime_;

    /// <summary>
    /// A value below 0 makes the next Show take an image at once instead of waiting for a whole one
    /// to fall due.
    /// </summary>
    private protected override void Begin() => scaleTime_ = -1;

    /// <summary>
    /// Adds up speedCurve times the frame's time and spawns when the sum reaches 1. With a curve of
    /// 8 and frames of 0.03125 seconds, 0.25 is added each time, so after the first image one
    /// follows in every fourth frame.
    /// </summary>
    private protected override void Show(GhostData data, float progress)
    {
        // Leaves scaleTime_ alone when there is no attacker or no GhostComp, so the first image
        // stays due until there is one.
        if (MagicMessage.Instance.AttackerZModel?.GetZModelComp<GhostComp>() is not { } ghosts)
            return;
        // The sum grows inside the condition, and only once it is at 0 or more; the -1 of Begin
        // skips the addition and falls through.
        if (scaleTime_ >= 0 && (scaleTime_ += data.Share.speedCurve.At(progress) * Time.DeltaTime) < 1)
            return;
        // Keeps the rest, so that the rate does not drift: 1.25 leaves 0.25. A long frame that
        // reaches 2.5 still gives one image and leaves 0.5. The -1 becomes 0.
        scaleTime_ = Math.Max(scaleTime_, 0) % 1;
        // The look must be handed over before SpawnGhost, or the image would be made with the look
        // of an earlier call.
        ghosts.Take(ZGhostShowInfo.LookOf(data.Share) with { fadeCurve = data.Share.fadeCurve });
        ghosts.SpawnGhost();
    }
}
