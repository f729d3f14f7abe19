/*
 * Keeps the passes of one part of a group, in the order in which PassGroup goes through them,
 * beside flags and indexes that it only hands out.
 */
namespace Halvor.Rendering;

/// <summary>Passes that a group runs together.</summary>
[Serializable]
public sealed class ZRendererSubPass
{
    [SerializeField] bool m_DepthReadOnly, m_IsSubpassActive;
    [SerializeField] int[] m_InputIndexes = [], m_OutputIndexes = [], m_InputIndexes_Metal = [], m_OutputIndexes_Metal = [];
    [SerializeField] List<ZScriptableRendererPass?> m_RendererPassList = [];
    public List<long> m_RendererPassMap = [];

    public bool DepthReadOnly => m_DepthReadOnly;
    public bool IsSubpassActive => m_IsSubpassActive;
    public int[] InputIndexes => m_InputIndexes;
    public int[] OutputIndexes => m_OutputIndexes;
    public int[] InputIndexes_Metal => m_InputIndexes_Metal;
    public int[] OutputIndexes_Metal => m_OutputIndexes_Metal;
    /// <summary>
    /// Gives out the list itself, so a caller's change alters what the group runs. Slots may be
    /// null, and Count includes them.
    /// </summary>
    public List<ZScriptableRendererPass?> RendererPassList => m_RendererPassList;
    public int Count => m_RendererPassList.Count;
    public ZScriptableRendererPass? this[int index] => m_RendererPassList[index];
}
