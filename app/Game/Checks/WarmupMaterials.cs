using VeltEngine;

namespace Orvex.Core;

/// <summary>Materials that are drawn once before play begins.</summary>
public sealed class WarmupMaterials : DataAsset
{
    public int CurrentVersion;
    public Material?[] normalMaterials = [];
    public Material?[] particleMaterials = [];
    public Material?[] uiMaterials = [];

    /// <summary>Those of the entity renderer.</summary>
    public Material?[] dotsMaterials = [];

    /// <summary>Drawn with and without each of the effects that creatures can have.</summary>
    public Material?[] creatureMaterials = [];

    public int Count => normalMaterials.Length + particleMaterials.Length + uiMaterials.Length + dotsMaterials.Length + creatureMaterials.Length;
}
