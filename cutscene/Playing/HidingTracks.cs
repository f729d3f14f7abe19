/*
 * Timeline tracks that change the scene while a clip is active. Each kind has a track, a clip and
 * a behaviour; the behaviour makes its change in the play callback and takes it back in the pause
 * callback. Nothing is remembered between the two, so both work from the serialized fields alone.
 */
using Magic;
using Orvex.Streaming;
using VeltEngine.Timeline;
using Zproto;

namespace Orvex.ZGame.Timeline;

// What a timeline hides or changes in the scene for as long as a clip plays.

public sealed class HideLevelEntityTrack : TrackAssetEx<HideLevelEntityBehaviour>;

public sealed class HideLevelEntityClip : PlayableAssetEx<HideLevelEntityBehaviour>;

[Serializable]
public sealed class HideLevelEntityBehaviour : PlayableBehaviourEx
{
    public int sceneId;
    public EEntityType entityType = EEntityType.EntSceneObject;
    public int entityId;

    protected override void OnBehaviourPlayCallback(Playable p, FrameInfo f) => Show(false);

    protected override void OnBehaviourPauseCallback(Playable p, FrameInfo f) => Show(true);

    void Show(bool isShown)
    {
        // The entity is looked up at both ends of the clip, and one that is not there is skipped.
        // The change is made under ECutScene as its source, the same for hiding and showing.
        if (ZEntityMgr.Instance.GetLevelEntity(entityType, entityId) is { } entity)
            ZEntityHelper.SetModelRenderVisible(entity, isShown, EVisibleSource.ECutScene);
    }
}

public sealed class HideSceneObjectTrack : TrackAssetEx<HideSceneObjectBehaviour>
{
    /// <summary>0 for none.</summary>
    public ushort ID;
}

public sealed class HideSceneObjectClip : PlayableAssetEx<HideSceneObjectBehaviour>;

[Serializable]
public sealed class HideSceneObjectBehaviour : PlayableBehaviourEx
{
    protected override void OnBehaviourPlayCallback(Playable p, FrameInfo f) => Show(false);

    protected override void OnBehaviourPauseCallback(Playable p, FrameInfo f) => Show(true);

    void Show(bool isShown)
    {
        // The ID sits on the track, not the clip, so all clips of one track hide the same object.
        // With 0, or on another kind of track, nothing happens.
        if (track is HideSceneObjectTrack { ID: not 0 and var thing })
            StreamingManager.Instance.RefreshSceneObjState(thing, isShown);
    }
}

public sealed class SceneBlockTrack : TrackAssetEx<SceneBlockBehaviour>;

public sealed class SceneBlock : PlayableAssetEx<SceneBlockBehaviour>;

/// <summary>Shows another block of the scene; afterwards the usual one.</summary>
[Serializable]
public sealed class SceneBlockBehaviour : PlayableBehaviourEx
{
    public string? Block;

    protected override void OnBehaviourPlayCallback(Playable p, FrameInfo f)
    {
        // A clip without a block name leaves the scene alone when it begins.
        if (!string.IsNullOrEmpty(Block))
            SceneBlockMgr.Instance.TryChangeBlock(Block);
    }

    protected override void OnBehaviourPauseCallback(Playable p, FrameInfo f) => SceneBlockMgr.Instance.TryChangeBlock("");
}
