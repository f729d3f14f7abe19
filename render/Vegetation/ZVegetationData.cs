namespace Halvor.Rendering;

/// <summary>The small plants of a scene: a grid of square chunks and the kinds that grow there.</summary>
public sealed class ZVegetationData : DataAsset
{
    /// <summary>Chunks to the east and to the north.</summary>
    public int ChunkWidth, ChunkHeight;
    public Bounds ChunkBounds;
    public List<ZVegetationType> ItemTypeList = [];
    /// <summary>Heights, densities and colours of the ground. Where there is none, nothing stands but what somebody has placed.</summary>
    public LoadedText? Ground;

    public ZVegetationType? GetTypeByUid(int uid) => ItemTypeList.Find(type => type.ItemUID == uid);
}
