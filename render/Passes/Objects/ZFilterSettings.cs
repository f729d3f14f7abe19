namespace Halvor.Rendering;

/// <summary>Which objects a pass draws.</summary>
[Serializable]
public sealed class ZFilterSettings
{
    public ERenderQueueRange RenderQueueRange = ERenderQueueRange.Opaque;
    /// <summary>None until it is set.</summary>
    public LayerMask LayerMask;
    public ERenderingLayerMask RenderingLayerMask = (ERenderingLayerMask)(-1);
    /// <summary>Tags of the passes in their materials; those of plain forward drawing where there are none.</summary>
    public string[]? PassNames;
}
