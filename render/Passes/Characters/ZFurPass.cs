/*
 * Draws the culled renderers once for each shader tag, in the order of the array. A round goes
 * through all renderers before the next one starts, so each layer finds the one before it
 * complete.
 */
namespace Halvor.Rendering;

/// <summary>Fur in three layers, one over the other.</summary>
public sealed class ZFurPass : ZScriptableRendererPassSingleton<ZFurPass>
{
    static readonly ShaderTag[] layers = [new("Farshore Fur Depth"), new("Farshore Fur Equal"), new("Farshore Fur Tripl")];

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) => true;

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // Every queue and every layer is let through, so the shader tag alone decides what counts
        // as fur.
        var filter = new FilteringSettings { Queue = RenderQueueRange.All, LayerMask = -1, RenderingLayerMask = uint.MaxValue };
        foreach (var layer in layers)
            cmd.DrawRenderers(renderingData.cullResults, CreateDrawingSettings(layer, ref renderingData, SortFlags.RenderQueue), filter);
    }
}
