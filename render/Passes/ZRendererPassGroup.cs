/*
 * Adds three settings to PassGroup, whose loops do not read them.
 */
namespace Halvor.Rendering;

public sealed class ZRendererPassGroup : PassGroup<ZRendererPassGroup>
{
    public bool m_EnableOnChipMRT;
    public int[] m_ColorIndexes = [1], m_ColorIndexes_Metal = [1, 2];
}
