namespace Halvor.Rendering;

/// <summary>Shaders of the renderer's own copies.</summary>
[Serializable]
public sealed class ShaderResources
{
    /// <summary>The shader's name. Pass 0 copies "_SourceTex".</summary>
    public string blitPS = "";
    /// <summary>Pass 1 copies the depth "_CameraDepthAttachment" into a colour.</summary>
    public string copyDepthPS = "";
    /// <summary>Halves "_SourceTex".</summary>
    public string samplingPS = "";
    public string fallbackErrorPS = "", autodeskInteractivePS = "", autodeskInteractiveTransparentPS = "", autodeskInteractiveMaskedPS = "", terrainDetailLitPS = "", terrainDetailGrassPS = "",
        terrainDetailGrassBillboardPS = "", defaultSpeedTree7PS = "", defaultSpeedTree8PS = "";
}
