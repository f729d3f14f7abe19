/*
 * Gives TransitionParams.m_OnCameraLive its type and holds no data.
 */
namespace VeltEngine.Camrig;

[Serializable]
public struct VcamActivatedEvent;
