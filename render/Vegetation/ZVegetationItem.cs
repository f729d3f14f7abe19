namespace Halvor.Rendering;

/// <summary>The plants of one kind in a block, in no order: any part of the list is spread over the whole block.</summary>
sealed class ZVegetationItem(ZVegetationType type, PlantPlace[] places)
{
    public readonly ZVegetationType Type = type;
    public readonly PlantPlace[] Places = places;
}
