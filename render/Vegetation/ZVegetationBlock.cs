namespace Halvor.Rendering;

/// <summary>A quarter of a chunk.</summary>
sealed class ZVegetationBlock(in Bounds bounds, List<ZVegetationItem> items)
{
    public readonly Bounds Bounds = bounds;
    public readonly List<ZVegetationItem> Items = items;
}
