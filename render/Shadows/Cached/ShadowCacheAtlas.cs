namespace Halvor.Rendering;

/// <summary>The textures of the kept shadows: a slice for each square, and one for what is drawn in several frames.</summary>
sealed class ShadowCacheAtlas
{
    const int DepthBits = 16;

    RenderTexture? m_CachedShadows, m_TempShadowRT;
    int slices;

    public RenderTexture GetShadowmapRT() => m_CachedShadows!;

    /// <summary>Made when it is first needed. Its depth is copied, not compared.</summary>
    public RenderTexture GetTempBufferRT() =>
        m_TempShadowRT ??= ZShadowUtils.CreateShadowTexture("_ShadowmapTempTexture", m_CachedShadows!.Width, m_CachedShadows.Height, DepthBits, RenderTextureFormat.Depth);

    /// <returns>Whether the textures are new, and empty.</returns>
    public bool Create(int resolution, int numOfCascade)
    {
        if (m_CachedShadows is { } kept && kept.Width == resolution && slices == numOfCascade)
            return false;
        Release();
        slices = numOfCascade;
        m_CachedShadows = ZShadowUtils.CreateShadowTextureArray("_ShadowmapCacheTexture", resolution, resolution, DepthBits, numOfCascade);
        return true;
    }

    public void Release()
    {
        m_CachedShadows?.Release();
        m_TempShadowRT?.Release();
        m_CachedShadows = m_TempShadowRT = null;
    }
}
