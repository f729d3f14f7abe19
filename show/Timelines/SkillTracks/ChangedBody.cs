using VeltEngine;

namespace Magic;

/// <summary>A body whose materials a clip has changed.</summary>
sealed class ChangedBody
{
    public List<MaterialBefore> Materials { get; } = [];

    /// <summary>Changes with what there is to see of it.</summary>
    public int Look;

    /// <summary>Where it was in the last frame.</summary>
    public Vector3 Position;

    /// <summary>What it wore, if the clip has dressed it in other materials.</summary>
    public Material?[]? Worn;
}

/// <summary>What a material had when the clip began, and no default tells.</summary>
readonly record struct MaterialBefore(Material Material, Vector4 BaseColor, Color Emission, Texture? MatCap);
