namespace VeltEngine.Camrig;

/// <summary>How a camera takes over.</summary>
[Serializable]
public struct TransitionParams
{
    public RigBlendHint m_BlendHint;
    public bool m_InheritPosition;
    public VcamActivatedEvent m_OnCameraLive;
}
