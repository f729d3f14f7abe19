namespace Halvor.Rendering;

/// <summary>A texture that keeps a copy of the camera's picture and is made again when that changes its size.</summary>
sealed class PictureCopy
{
    public RenderTexture? Texture { get; private set; }

    public void Fit(in RenderTextureDescriptor descriptor)
    {
        if (Texture is { } kept && kept.Width == descriptor.Width && kept.Height == descriptor.Height && kept.Format == descriptor.Format)
            return;
        Release();
        Texture = RenderTexture.GetTemporary(descriptor with { Samples = 1, DepthBits = 0 });
    }

    /// <summary>Draws the present picture into the copy. It stays bound.</summary>
    public void Take(CommandList cmd, ZScriptableRenderer renderer)
    {
        cmd.SetRenderTarget(Texture, LoadAction.DontCare, StoreAction.Store, Texture, LoadAction.DontCare, StoreAction.DontCare);
        cmd.SetGlobalTexture(ZShaderPropertyId.sourceTex, renderer.cameraColorTarget);
        ZRenderingUtils.Cover(cmd, renderer.m_BlitMaterial!, 0);
    }

    public void Release()
    {
        if (Texture is not null)
            RenderTexture.ReleaseTemporary(Texture);
        Texture = null;
    }
}
