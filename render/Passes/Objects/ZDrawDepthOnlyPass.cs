/*
 * Lets the base pass draw its objects, after switching to a cleared depth target if the setting
 * asks for it.
 */
namespace Halvor.Rendering;

/// <summary>Draws depth before the colours.</summary>
public sealed class ZDrawDepthOnlyPass : ZDrawObjectsPassSingleton<ZDrawDepthOnlyPass>
{
    /// <summary>Binds the depth alone and clears it first.</summary>
    [SerializeField] bool SetRenderTargetDepthOnly;

    protected override void BeforeDraw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        if (!SetRenderTargetDepthOnly)
            return;
        var depth = ZScriptableRenderer.currentDepthAttachment;
        // The old depth need not be loaded because it is cleared next, but the new one must be
        // stored for later use.
        cmd.SetRenderTarget(depth, LoadAction.DontCare, StoreAction.DontCare, depth, LoadAction.DontCare, StoreAction.Store);
        cmd.Clear(ClearFlag.All & ~ClearFlag.Color, default);
    }
}
