/*
 * Holds the camera's track and clip types, each closed over the behaviour that carries its record,
 * and the behaviours that show such records in a preview. The lasting ones are driven by
 * LastingBehaviour: Begin, then Show for a frame, then End when the clip is left. They keep one
 * change message, refill it in Show and send it through Preview.MessageInvoke. End sends a last
 * message that puts things back, except for the lag, which has no End.
 */
using Orvex.ZGame;

namespace Magic;

// Clips that carry what the game's camera does. In a preview they do it to its camera.

public sealed class CameraTrack : TrackAssetEx<CameraBehaviour>;
public sealed class CameraShake : PlayableAssetEx<CameraBehaviour>;

public sealed class DefendCameraTrack : TrackAssetEx<CameraBehaviour>;
public sealed class DefendCameraShake : PlayableAssetEx<CameraBehaviour>;

public sealed class CameraBloomTrack : TrackAssetEx<CameraBloomBehaviour>;
public sealed class CameraBloom : PlayableAssetEx<CameraBloomBehaviour>;

public sealed class CameraScanLineTrack : TrackAssetEx<CameraScanLineBehaviour>;
public sealed class CameraScanLineClip : PlayableAssetEx<CameraScanLineBehaviour>;

public sealed class CameraFovTrack : TrackAssetEx<CameraFovBehaviour>;
public sealed class CameraFov : PlayableAssetEx<CameraFovBehaviour>;

public sealed class CameraLagTrack : TrackAssetEx<CameraLagBehaviour>;
public sealed class CameraLag : PlayableAssetEx<CameraLagBehaviour>;

public sealed class CameraOffsetTrack : TrackAssetEx<CameraOffsetBehaviour>;
public sealed class CameraOffset : PlayableAssetEx<CameraOffsetBehaviour>;

public sealed class CameraImpulseTrack : TrackAssetEx<RecordBehaviour<CameraImpulseData>>;
public sealed class CameraImpulse : PlayableAssetEx<RecordBehaviour<CameraImpulseData>>;

[Serializable]
public sealed class CameraBloomBehaviour : LastingBehaviour<CameraBloomData>
{
    CameraBloomChange? change;

    /// <summary>
    /// Made anew for each play, since End leaves enable false in the old message.
    /// </summary>
    private protected override void Begin() => change = new() { enable = true };

    /// <summary>
    /// The curve scales the intensity but not the threshold: an intensity of 2 where the curve
    /// gives 0.5 is sent as 1.
    /// </summary>
    private protected override void Show(CameraBloomData data, float progress)
    {
        (change!.intensity, change.threshold) = (data.Share.intensity * data.Share.intensityCurve.At(progress), data.Share.threshold);
        Preview.MessageInvoke(change);
    }

    /// <summary>
    /// Begin has always run before this, so change is set even if no frame was shown.
    /// </summary>
    private protected override void End()
    {
        (change!.enable, change.intensity, change.threshold) = (false, TimeLineMagicManager.DefaultIntensity, TimeLineMagicManager.DefaultPower);
        Preview.MessageInvoke(change);
    }
}

[Serializable]
public sealed class CameraScanLineBehaviour : PictureBehaviour<CameraScanLineData, CameraScanLineChange>
{
    private protected override void Tell(CameraScanLineChange change) => Preview.MessageInvoke(change);
}

[Serializable]
public sealed class CameraFovBehaviour : LastingBehaviour<CameraFovData>
{
    CameraFovChange? change;

    protected override bool RunInGame() => false;

    /// <summary>
    /// The curve is a factor, not an angle: a viewField of 50 at 0.8 gives 40. With
    /// baseOnOriginalValue and an OriFov of 60 it gives 48.
    /// </summary>
    private protected override void Show(CameraFovData data, float progress) => Tell((data.Share.baseOnOriginalValue ? Preview.OriFov : data.Share.viewField) * data.Share.viewFieldCurve.At(progress));

    private protected override void End() => Tell(Preview.OriFov);

    void Tell(float viewField)
    {
        // Made on demand because End also comes here, perhaps without a Show before it.
        change ??= new();
        change.viewField = viewField;
        Preview.MessageInvoke(change);
    }
}

/// <summary>The last lag stays.</summary>
[Serializable]
public sealed class CameraLagBehaviour : LastingBehaviour<CameraLagData>
{
    CameraLagChange? change;

    private protected override void Show(CameraLagData data, float progress)
    {
        change ??= new();
        (change.data, change.progress) = (data, progress);
        Preview.MessageInvoke(change);
    }
}

[Serializable]
public sealed class CameraOffsetBehaviour : LastingBehaviour<CameraOffsetData>
{
    CameraOffsetChange? change;

    protected override bool RunInGame() => false;

    private protected override void Show(CameraOffsetData data, float progress)
    {
        change ??= new();
        (change.data, change.localTime, change.duration) = (data, CurTime, MaxTime);
        Preview.MessageInvoke(change);
    }

    private protected override void End()
    {
        // No message means that no frame was shown, so there is no offset to undo.
        if (change == null)
            return;
        // Reports the full duration even if the clip was left early: left at 0.4 of 2 seconds, it
        // still sends 2.
        change.localTime = change.duration;
        Preview.MessageInvoke(change);
    }
}
