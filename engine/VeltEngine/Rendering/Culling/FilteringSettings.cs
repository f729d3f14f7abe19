namespace VeltEngine;

/// <summary>Which of the objects that a camera sees are drawn.</summary>
public struct FilteringSettings()
{
    public RenderQueueRange Queue = RenderQueueRange.All;
    public int LayerMask = -1;
    public uint RenderingLayerMask = uint.MaxValue;
    /// <summary>Leaves out what writes its own motion: objects with the last rendering layer.</summary>
    public bool ExcludeMotionVectorObjects;
}
