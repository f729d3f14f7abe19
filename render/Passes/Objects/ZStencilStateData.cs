/*
 * Turns serialized stencil settings into a RenderStateBlock; while overrideStencilState is false
 * the block is default, and the other fields have no effect.
 */
namespace Halvor.Rendering;

/// <summary>A stencil state that goes before that of the materials.</summary>
[Serializable]
public sealed class ZStencilStateData
{
    public bool overrideStencilState;
    public int stencilReference;
    public CompareFunction stencilCompareFunction = CompareFunction.Always;
    public StencilOp passOperation, failOperation, zFailOperation;

    /// <summary>
    /// Both masks are 255, so all eight stencil bits are compared and written.
    /// </summary>
    internal RenderStateBlock StateBlock => !overrideStencilState ? default : new RenderStateBlock
    {
        Mask = RenderStateMask.Stencil,
        Stencil = new StencilState(true, byte.MaxValue, byte.MaxValue, stencilCompareFunction, passOperation, failOperation, zFailOperation),
        StencilRef = stencilReference,
    };
}
