namespace FidelityFX;

/// <summary>Takes shaders from what is built into the program.</summary>
public class Fsr3CallbacksBase : IFsr3Callbacks
{
    protected float CurrentBiasOffset;
    protected Texture[]? m_allTextures;

    public virtual Shader? LoadShader(string name) => BuiltIn.Load<Shader>(name);
    /// <summary>What nobody holds goes with the next cleaning. An upscaler of another size takes it up again before.</summary>
    public virtual void UnloadShader(Shader shader) { }
    public virtual ComputeShader? LoadComputeShader(string name) => BuiltIn.Load<ComputeShader>(name);
    /// <inheritdoc cref="UnloadShader"/>
    public virtual void UnloadComputeShader(ComputeShader shader) { }

    public void OnMipMapAllTextures(float mipMapBias)
    {
        m_allTextures = [.. Texture.Loaded];
        foreach (var texture in m_allTextures)
            if (texture.MipCount > 1)
                texture.MipBias = mipMapBias;
    }

    public void OnResetAllMipMaps()
    {
        foreach (var texture in Texture.Loaded)
            texture.MipBias = 0;
        m_allTextures = null;
    }
}
