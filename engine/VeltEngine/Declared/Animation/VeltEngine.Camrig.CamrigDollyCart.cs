/*
 * Stores a position and speed on a path; read m_Position together with m_PositionUnits, since the
 * number alone is ambiguous.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Camrig;

public sealed class CamrigDollyCart : Behaviour { public CamrigPath? m_Path; public float m_Position, m_Speed; public RigPathUnits m_PositionUnits; }
