using Orvex.ZGame;
using VeltEngine.Camrig;

namespace Magic;

public sealed partial class MagicMessageComponent
{
    Vector3 shakeOffset_, skillCameraOffset_;

    public Vector3 CameraBodyOffset => shakeOffset_ + skillCameraOffset_;

    public void MessageInvoke(CameraFovChange change)
    {
        if (IsThere(freeLookCamera_))
            freeLookCamera_.m_Lens.FieldOfView = change.viewField;
    }

    public void MessageInvoke(CameraLagChange change)
    {
        if (!IsThere(freeLookCamera_) || change.data?.Share is not { } lag)
            return;
        var damping = lag.enableLag ? lag.lagCurve.At(change.progress) : 0;
        for (var i = 0; i < freeLookCamera_.m_Orbits.Length; i++)
        {
            var rig = freeLookCamera_.GetRig(i);
            if (rig.GetStage<CamrigOrbitalTransposer>() is { } body)
                (body.m_XDamping, body.m_ZDamping, body.m_YawDamping) = (damping, damping, damping);
            if (rig.GetStage<CamrigComposer>() is { } aim)
                (aim.m_HorizontalDamping, aim.m_VerticalDamping) = (damping, damping);
        }
    }

    public void MessageInvoke(CameraOffsetChange change)
    {
        if (change.data?.Share is not { } way)
            return;
        var (isOver, weight) = (change.localTime >= change.duration, WeightAt(change, way));
        skillCameraOffset_ = isOver ? default : way.setCameraOffsetBase ? Vector3.LerpUnclamped(way.cameraOffsetBase, way.cameraOffset, weight) : way.cameraOffset * weight;
        MoveBody();
        if (!IsThere(freeLookCamera_))
            return;
        var seen = isOver ? default : way.setLookOffsetBase ? Vector3.LerpUnclamped(way.lookOffsetBase, way.lookOffset, weight) : way.lookOffset * weight;
        for (var i = 0; i < freeLookCamera_.m_Orbits.Length; i++)
            if (freeLookCamera_.GetRig(i).GetStage<CamrigComposer>() is { } aim)
                aim.m_TrackedObjectOffset = seen;
    }

    public void MessageInvoke(CameraShakeChange change)
    {
        if (change is { reset: true, markBeginPos: true })
        {
            change.Sender<IShakeClip>()?.Reset(Vector3.Zero);
            return;
        }
        shakeOffset_ = change.reset ? change.cameraPos : change.offsetPos;
        MoveBody();
    }

    static float WeightAt(CameraOffsetChange change, CameraOffsetDataShare way)
    {
        var (now, end) = (change.localTime, change.duration);
        return now >= end ? 0
            : way.fadeInTime > 0 && now < way.fadeInTime ? (float)(now / way.fadeInTime)
            : way.fadeOutTime > 0 && now > end - way.fadeOutTime ? 1 - (float)((now - (end - way.fadeOutTime)) / way.fadeOutTime)
            : 1;
    }

    /// <summary>Shakes and offsets share the camera's one offset.</summary>
    void MoveBody()
    {
        if (IsThere(shakeCamera_))
            shakeCamera_.m_Offset = CameraBodyOffset;
    }
}
