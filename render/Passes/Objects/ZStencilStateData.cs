namespace Halvor.Rendering;

/// <summary>A stencil state that goes before that of the materials.</summary>
[Serializable]
public sealed class ZStencilStateData
{
    public bool overrideStencilState;
    public int stencilReference;
    public CompareFunction stencilCompareFunction = CompareFunction.Always;
    public StencilOp passOperation, failOperation, zFailOperation;
}
