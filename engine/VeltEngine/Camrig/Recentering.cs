namespace VeltEngine.Camrig;

/// <summary>Turns an axis back to its middle some time after its last input.</summary>
[Serializable]
public struct Recentering
{
    public bool m_enabled;
    public float m_WaitTime, m_RecenteringTime;
}
