namespace VeltEngine.Camrig;

/// <summary>The first entry that fits counts.</summary>
public sealed class CamrigBlenderSettings : DataAsset
{
    public CustomBlend[] m_CustomBlends = [];
}
