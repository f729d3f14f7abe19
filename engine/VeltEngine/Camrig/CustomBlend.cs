namespace VeltEngine.Camrig;

/// <summary>The blend between two cameras, by the names of their objects.</summary>
[Serializable]
public struct CustomBlend
{
    public const string AnyCamera = "**ANY CAMERA**";

    public string m_From, m_To;
    public CamrigBlendDefinition m_Blend;

    public readonly bool Fits(string from, string to) => (m_From == AnyCamera || m_From == from) && (m_To == AnyCamera || m_To == to);
}
