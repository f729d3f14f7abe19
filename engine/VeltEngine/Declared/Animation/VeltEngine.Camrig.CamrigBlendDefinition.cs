/*
 * Describes a blend by style and time; the custom curve may be null, so check it before use.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Camrig;

[Serializable] public struct CamrigBlendDefinition { public RigBlendStyle m_Style; public float m_Time; public KeyframeCurve? m_CustomCurve; }
