using MemoryPack;

namespace VeltEngine;

/// <summary>A material as bundles store it.</summary>
[MemoryPackable]
sealed partial class MaterialData
{
    [WholeText] public string Shader = "";
    /// <summary>-1: the shader's own.</summary>
    public int Queue = -1;
    public bool Instancing;
    public string[] Keywords = [], DisabledPasses = [];
    /// <summary>Numbers, vectors and colours alike.</summary>
    public Dictionary<string, Vector4> Values = [];
    public Dictionary<string, MaterialTexture> Textures = [];
}

record struct MaterialTexture(AssetKey Texture, Vector2 Scale, Vector2 Offset);
