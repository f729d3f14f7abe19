using Halvor.Rendering;
using Orvex.Utility.Quality;
using Orvex.ZGame;
using VeltEngine;

namespace Magic;

// Clips that say what is sharp.

public sealed class CameraDofTrack : TrackAssetEx<CameraDofBehaviour>
{
    /// <summary>Left out on weak devices.</summary>
    public bool PCOnly;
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

    private protected override bool IsWanted => track is CameraDofTrack { PCOnly: false } || track is CameraDofTrack && QualityGradeSetting.CurrentPlatform == EQualityPlatform.Standalone;

    private protected override void OverrideVolume(ZDofVolume volume, CameraDofData data, float progress) =>
        VolumeValues.Write(volume, data, progress, Target ? Target!.Position : data.Share.FocusTargetPos, Share);

    private protected override void Tell(CameraDofChange change) => Preview.MessageInvoke(change);
}
