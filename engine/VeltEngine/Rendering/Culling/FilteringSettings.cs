namespace VeltEngine;

/// <summary>Which of the objects that a camera sees are drawn.</summary>
public struct FilteringSettings()
{
    public RenderQueueRange Queue = RenderQueueRange.All;
    public int LayerMask = -1;
    public uint RenderingLayerMask = uint.MaxValue;
    /// <summary>Leaves out what writes its own motion: objects with the last rendering layer.</summary>
    public bool ExcludeMotionVectorObjects;
    /// <summary>Passes with this tag are drawn on all layers.</summary>
    public ShaderTag? TagOnAllLayers;
    /// <summary>Metres along the view. Crowds are parted at 2, 8, 32, 128 and so on, and stay or go as a whole.</summary>
    public float Farthest = float.MaxValue;

    /// <param name="onlyTag">Null where all passes are drawn.</param>
    internal readonly bool Lets(int layer, out string? onlyTag)
    {
        onlyTag = (LayerMask & (1 << layer)) != 0 ? null : TagOnAllLayers?.Name;
        return onlyTag is not null || (LayerMask & (1 << layer)) != 0;
    }
}
