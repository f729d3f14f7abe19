/*
 * Pairs two names with the blend between them; in a default struct both names are null.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Camrig;

[Serializable] public struct CustomBlend { public string m_From, m_To; public CamrigBlendDefinition m_Blend; }
