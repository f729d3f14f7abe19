using System.Runtime.CompilerServices;

namespace VeltEngine;

/// <summary>With which passes objects are drawn, and in which order.</summary>
public struct DrawingSettings
{
    const int MostTags = 16;

    [InlineArray(MostTags)]
    struct Tags { ShaderTag first; }

    public SortingSettings Sorting;
    /// <summary>Takes the place of all materials, with one pass by its number.</summary>
    public Material? OverrideMaterial;
    public int OverridePass;
    /// <summary>For materials that have none of the passes.</summary>
    public Material? FallbackMaterial;
    public PerObjectData PerObject;
    public int MainLightIndex;
    /// <summary>Small meshes could be merged; it is taken as a wish and has no effect.</summary>
    public bool DynamicBatching;
    /// <summary>Objects that differ in their place only are drawn together.</summary>
    public bool Instancing;
    /// <summary>What only casts shadows is drawn too.</summary>
    internal bool ForShadows;
    Tags tags;

    public DrawingSettings(ShaderTag first, SortingSettings s)
    {
        Sorting = s;
        tags[0] = first;
        TagCount = 1;
    }

    internal int TagCount { get; private set; }

    /// <summary>An object is drawn once for each tag that its material has, in the order of the tags.</summary>
    public void SetTag(int i, ShaderTag t)
    {
        tags[i] = t;
        TagCount = Math.Max(TagCount, i + 1);
    }

    internal readonly ShaderTag TagAt(int i) => tags[i];
}
