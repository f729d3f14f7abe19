/*
 * Pairs a height with a radius; CamrigFreeLook keeps an array of these.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Camrig;

[Serializable] public struct Orbit { public float m_Height, m_Radius; }
