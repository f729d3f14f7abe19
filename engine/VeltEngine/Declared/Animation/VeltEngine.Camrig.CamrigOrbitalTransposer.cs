/*
 * Extends CamrigTransposer with heading, recentering and an X axis; it inherits RigStage.Body, so
 * it counts as a body stage.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Camrig;

public sealed class CamrigOrbitalTransposer : CamrigTransposer { public Heading m_Heading; public Recentering m_RecenterToTargetHeading; public AxisState m_XAxis; public bool m_HeadingIsSlave; }
