/*
 * Holds offset, binding and damping settings for a Body stage; it is not sealed, because
 * CamrigOrbitalTransposer builds on it.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Camrig;

public class CamrigTransposer : CamrigStage { public RigBindingMode m_BindingMode; public Vector3 m_FollowOffset; public float m_XDamping, m_YDamping, m_ZDamping; public RigAngularDampingMode m_AngularDampingMode; public float m_PitchDamping, m_YawDamping, m_RollDamping, m_AngularDamping; public override RigStage Stage => RigStage.Body; }
