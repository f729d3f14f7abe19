using VeltEngine;

namespace Orvex.ZGame;

/// <summary>What the layers of the ground are, for tools.</summary>
public sealed class ZTerrainLayerTags : VeltBehaviour
{
    public Tags TerrainLayerTags = new();

    public static ZTerrainLayerTags? Instance { get; private set; }

    protected override void Awake() => Instance = this;

    public sealed class Tag : ValueStorage<string>;
    public sealed class Tags : StoredDictionary<string, string, Tag>;
}
