namespace Halvor.Rendering;

/// <summary>Which attachments of the camera are bound again, and what of them is dropped.</summary>
[Serializable]
public sealed class ZLoadRenderTargetSettings
{
    public bool loadColor = true, loadDepth = true;
    /// <summary>Old content that is cleared instead of kept.</summary>
    public ClearFlag loadClearFlag;
    public ClearFlag storeClearFlag;
}
