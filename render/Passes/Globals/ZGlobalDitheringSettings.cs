/*
 * Holds a switch and a strength for dithering, without logic.
 */
namespace Halvor.Rendering;

[Serializable]
public sealed class ZGlobalDitheringSettings
{
    public bool m_Enable = true;
    public float m_Intensity = 0.5f;
}
