namespace VeltEngine;

/// <summary>What an entry of a bundle holds. The numbers are part of the bundle format.</summary>
enum AssetKind : ushort
{
    Text = 1,
    Texture = 2,
    Sprite = 3,
    SpriteAtlas = 4,
    Mesh = 5,
    AnimationClip = 6,
    Material = 7,
    Shader = 8,
    ComputeShader = 9,
    Font = 11,
    Template = 12,
    Scene = 13,
    Data = 14,
    /// <summary>GLSL that shaders include.</summary>
    ShaderInclude = 15,
}
