namespace Halvor.Rendering;

/// <summary>Passes that a group runs together.</summary>
[Serializable]
public sealed class ZRendererSubPass
{
    [SerializeField] List<ZScriptableRendererPass?> m_RendererPassList = [];

    public List<ZScriptableRendererPass?> RendererPassList => m_RendererPassList;
    public int Count => m_RendererPassList.Count;
    public ZScriptableRendererPass? this[int index] => m_RendererPassList[index];
}
