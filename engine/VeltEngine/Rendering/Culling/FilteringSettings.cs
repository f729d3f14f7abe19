namespace VeltEngine;

/// <summary>Which of the objects that a camera sees are drawn.</summary>
public struct FilteringSettings()
{
    public RenderQueueRange Queue = RenderQueueRange.All;
    public int LayerMask = -1;
    public uint RenderingLayerMask = uint.MaxValue;
}
