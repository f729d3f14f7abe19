namespace VeltEngine;

/// <summary>Brings things to draw that are no renderers, such as the entities of a streamed world.</summary>
internal abstract class InstanceSource
{
    /// <summary>Those that are asked for each view.</summary>
    public static List<InstanceSource> All { get; } = [];

    /// <summary>Adds what lies inside the planes of the view and in its mask.</summary>
    public abstract void Collect(in CullingParameters view, in Frustum frustum, CullingResults into);
}
