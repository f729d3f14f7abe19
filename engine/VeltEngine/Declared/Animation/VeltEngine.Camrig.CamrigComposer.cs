/*
 * Groups aim settings: target offset, lookahead, damping, screen position, dead and soft zones,
 * and bias. It reports RigStage.Aim, so it can sit beside a Body stage.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Camrig;

public sealed class CamrigComposer : CamrigStage { public Vector3 m_TrackedObjectOffset; public float m_LookaheadTime, m_LookaheadSmoothing; public bool m_LookaheadIgnoreY; public float m_HorizontalDamping, m_VerticalDamping, m_ScreenX, m_ScreenY, m_DeadZoneWidth, m_DeadZoneHeight, m_SoftZoneWidth, m_SoftZoneHeight, m_BiasX, m_BiasY; public bool m_CenterOnActivate; public override RigStage Stage => RigStage.Aim; }
