/*
 * Common base of the drawable components: materials, bounds, visibility and sorting.
 */
#pragma warning disable
namespace VeltEngine;

public abstract class Renderer : Behaviour
{
    public Material? SharedMaterial { get; set; }
    /// <summary>
    /// Slots may hold null, so check each entry.
    /// </summary>
    public Material?[] SharedMaterials { get; set; } = [];
    public Bounds Bounds => throw null!;
    public Bounds LocalBounds { get; set; }
    public bool ReceiveShadows { get; set; }
    public bool DynamicOcclusion { get; set; }
    public bool IsVisible => throw null!;
    public uint RenderingLayerMask { get; set; }
    public int SortingLayer { get; set; }
    public int SortingOrder { get; set; }
    public void GetPropertyBlock(MaterialPropertyBlock b, int material = -1) => throw null!;
    /// <summary>
    /// Null is accepted for the block; the default of -1 cannot be an index into SharedMaterials.
    /// </summary>
    public void SetPropertyBlock(MaterialPropertyBlock? b, int material = -1) => throw null!;
}
