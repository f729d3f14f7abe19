namespace VeltEngine.Camrig;

/// <summary>As the transposer, and turned about the target by an axis.</summary>
public sealed class CamrigOrbitalTransposer : CamrigTransposer
{
    public Heading m_Heading;
    public Recentering m_RecenterToTargetHeading;
    public AxisState m_XAxis;
    /// <summary>A free look turns it.</summary>
    public bool m_HeadingIsSlave;

    FollowedPoint followed;

    internal override void Apply(CamrigCameraBase cam, ref CameraState state, float deltaTime)
    {
        if (cam.Follow is not { } target || !target)
            return;
        var turn = Quaternion.Euler(0, m_XAxis.Value + m_Heading.m_Bias, 0);
        state.RawPosition = followed.Update(target.Position, turn, new(m_XDamping, m_YDamping, m_ZDamping), deltaTime) + turn * m_FollowOffset;
    }
}
