namespace VeltEngine.Camrig;

/// <summary>A circle about the follow point.</summary>
[Serializable]
public struct Orbit
{
    public float m_Height, m_Radius;
}
