namespace Halvor.Rendering;

/// <summary>What a pass draws, and how it differs from what the materials say.</summary>
[Serializable]
public sealed class ZDrawObjectsPassSettings
{
    public ZFilterSettings filterSettings = new();
    public Material? overrideMaterial;
    public int overrideMaterialPassIndex;
    public bool overrideDepthState;
    public CompareFunction depthCompareFunction = CompareFunction.LessEqual;
    public bool enableWrite = true;
    public ZStencilStateData stencilSettings = new();
}
