/*
 * Drives the depth of field from clips, with a focus that may follow a model. AsyncBind ties the
 * track to a volume and stores in the behaviours the transform to follow; OverrideVolume reads it
 * whenever it writes the volume, and UnBind clears it.
 */
using Cutscene;
using DAraz;
using Halvor.Rendering;
using Orvex.Utility.Quality;
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.Timeline;

namespace Magic;

// Clips that say what is sharp.

public sealed class CameraDofTrack : TrackAssetEx<CameraDofBehaviour>, IAsyncSkillVolumeBindable
{
    const string Root = "Root_J";

    /// <summary>Left out on weak devices.</summary>
    public bool PCOnly;

    /// <summary>
    /// Target is set after an await, so until a clip's handle is there its focus lies at the
    /// record's FocusTargetPos.
    /// </summary>
    public async VeltTask AsyncBind(ITrackBindHandler handler, TimelineDirector director, Volume? volume, ZCancelSource cancelSource)
    {
        director.SetBinding(this, volume);
        foreach (var clip in Clips)
        {
            // A clip whose FollowModel names no actor with a model is passed over and keeps the
            // fixed focus.
            if (clip.Asset is not CameraDof { behaviour: { } focus } || !handler.TryGetActorModelData(focus.FollowModel, out var actor) || actor.Model is not { ModelGoComp: { } body } model)
                continue;
            var handle = await handler.CreateHandle(Root, model, cancelSource);
            // Target is given out only if the bone was found, else the focus would follow an
            // unbound handle.
            if (body.TryBindTransform(Root, ref handler.GetHandleBindData(handle).Binder))
                focus.Target = handle.Transform;
        }
    }

    public void UnBind()
    {
        foreach (var clip in Clips)
            if (clip.Asset is CameraDof { behaviour: { } focus })
                focus.Target = null;
    }
}

public sealed class CameraDof : PlayableAssetEx<CameraDofBehaviour>;

[Serializable]
public sealed class CameraDofBehaviour : VolumeClipBehaviour<CameraDofData, ZDofVolume, CameraDofChange>
{
    /// <summary>Phones blur less.</summary>
    const float Share = 0.5f;

    /// <summary>Who stays sharp; usually nobody of those who act.</summary>
    public string FollowModel = "非演员";

    [NonSerialized] public Transform? Target;

    /// <summary>
    /// With PCOnly set, only the Standalone platform passes; without a CameraDofTrack nothing does.
    /// </summary>
    private protected override bool IsWanted => track is CameraDofTrack { PCOnly: false } || track is CameraDofTrack && QualityGradeSetting.CurrentPlatform == EQualityPlatform.Standalone;

    private protected override void OverrideVolume(ZDofVolume volume, CameraDofData data, float progress) =>
        VolumeValues.Write(volume, data, progress, Target ? Target!.Position : data.Share.FocusTargetPos, Share);

    private protected override void Tell(CameraDofChange change) => Preview.MessageInvoke(change);
}
