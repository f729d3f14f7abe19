using Orvex.ZGame;
using VeltEngine;

namespace Orvex.ZUi;

static class RendererValues
{
    /// <summary>Changes some of a renderer's own values and leaves the others.</summary>
    public static void Write(this Renderer renderer, Action<MaterialPropertyBlock> write)
    {
        var values = ZMaterialPropertyBlock.Rent();
        renderer.GetPropertyBlock(values.Mpb);
        write(values.Mpb);
        renderer.SetPropertyBlock(values.Mpb);
        ZMaterialPropertyBlock.Return(ref values!);
    }
}
