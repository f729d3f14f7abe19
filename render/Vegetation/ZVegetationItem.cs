namespace Halvor.Rendering;

/// <summary>The plants of one kind in a block, in no order: any part of the list is spread over the whole block.</summary>
/// <param name="isPlaced">Somebody wants each of them.</param>
sealed class ZVegetationItem(ZVegetationType type, PlantPlace[] places, bool isPlaced = false)
{
    public readonly ZVegetationType Type = type;
    public readonly PlantPlace[] Places = places;

    public int CountAt(float density) => isPlaced ? Places.Length : (int)(Places.Length * density);

    /// <summary>The last frame that had it in view.</summary>
    public int SeenIn;
    /// <summary>The graphics device has it.</summary>
    public bool IsDrawn;
}
