/*
 * Declares a camera with two input axes, recentering settings and a set of orbits, which reports
 * its result through State.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Camrig;

public sealed class CamrigFreeLook : CamrigCameraBase
{
    public bool m_CommonLens;
    public LensSettings m_Lens;
    public TransitionParams m_Transitions;
    public AxisState m_YAxis, m_XAxis;
    public Recentering m_YAxisRecentering, m_RecenterToTargetHeading;
    public Heading m_Heading;
    public RigBindingMode m_BindingMode;
    public float m_SplineCurvature;
    /// <summary>
    /// Starts as three default orbits with zero height and radius, at indices 0 to 2.
    /// </summary>
    public Orbit[] m_Orbits = new Orbit[3];
    public CamrigRig GetRig(int i) => throw null!;
    public override CameraState State => throw null!;
}
