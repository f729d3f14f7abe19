namespace Halvor.Rendering;

/// <summary>What draws into the <see cref="ZGBufferPass"/>, and the light on it.</summary>
public sealed class DeferredRenderingPass : PassGroup<DeferredRenderingPass>
{
    [SerializeField] bool m_EnableSubPass;

    public bool EnableSubPass { get => m_EnableSubPass && ZScriptableRenderer.SupportSubPass; set => m_EnableSubPass = value; }
}
