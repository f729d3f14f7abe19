namespace Orvex.Utility;

/// <summary>Layers that tell renderers apart within the pipeline; objects have others.</summary>
public static class ZRenderingLayerUtils
{
    public const int RENDERING_LAYER_DEFAULT = 0;
    public const int RENDERING_LAYER_MOTIONVECTOR = 31;

    public const uint RENDERING_LAYER_MASK_INVISIBLE = 0;
    public const uint RENDERING_LAYER_MASK_DEFAULT = 1u << RENDERING_LAYER_DEFAULT;
    public const uint RENDERING_LAYER_MASK_MOTIONVECTOR = 1u << RENDERING_LAYER_MOTIONVECTOR;
}
