namespace VeltEngine.Camrig;

/// <summary>Turns the camera so that what it looks at has its place in the picture.</summary>
public sealed class CamrigComposer : CamrigStage
{
    public Vector3 m_TrackedObjectOffset;
    public float m_LookaheadTime, m_LookaheadSmoothing;
    public bool m_LookaheadIgnoreY;
    public float m_HorizontalDamping, m_VerticalDamping;
    /// <summary>From the left and from the top, in shares of the picture.</summary>
    public float m_ScreenX = 0.5f, m_ScreenY = 0.5f;
    public float m_DeadZoneWidth, m_DeadZoneHeight, m_SoftZoneWidth = 0.8f, m_SoftZoneHeight = 0.8f, m_BiasX, m_BiasY;
    public bool m_CenterOnActivate = true;

    Aim aim;

    public override RigStage Stage => RigStage.Aim;

    internal override void Apply(CamrigCameraBase cam, ref CameraState state, float deltaTime)
    {
        if (!state.HasLookAt)
            return;
        state.ReferenceLookAt += cam.LookAt!.Rotation * m_TrackedObjectOffset;
        aim.Update(Settings, ref state, deltaTime);
    }

    internal AimSettings Settings => new(
        new(m_ScreenX, m_ScreenY), new(m_DeadZoneWidth, m_DeadZoneHeight), new(m_SoftZoneWidth, m_SoftZoneHeight), new(m_HorizontalDamping, m_VerticalDamping));
}
