namespace FidelityFX;

/// <summary>Where the upscaler gets its shaders, and what makes textures fit the large picture.</summary>
public interface IFsr3Callbacks
{
    Shader? LoadShader(string name);
    void UnloadShader(Shader shader);
    ComputeShader? LoadComputeShader(string name);
    void UnloadComputeShader(ComputeShader shader);
    void OnMipMapAllTextures(float mipMapBias);
    void OnResetAllMipMaps();
}
