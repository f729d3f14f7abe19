/*
 * Bundles a blend hint, position inheritance and a go-live event, so CamrigVirtualCamera and
 * CamrigFreeLook share one set of transition settings.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Camrig;

[Serializable] public struct TransitionParams { public RigBlendHint m_BlendHint; public bool m_InheritPosition; public VcamActivatedEvent m_OnCameraLive; }
