/*
 * Pairs an on flag with wait and recentering times; a default value is disabled.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Camrig;

[Serializable] public struct Recentering { public bool m_enabled; public float m_WaitTime, m_RecenteringTime; }
