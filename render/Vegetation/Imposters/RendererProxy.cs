/*
 * Draws the parts of one renderer with a capture material in place of their own. MappingProperties
 * reads colours, textures and clipping from the shared materials into slots, mostly through the
 * comma-separated names in BakeSettings. DrawRenderer then publishes each slot as global shader
 * values and draws the submesh of the same index. The constructor fixes the number of slots, but
 * their content is read anew at each DrawRenderer.
 */
namespace Halvor.Rendering;

/// <summary>One renderer of a captured plant, with what its materials have.</summary>
sealed class RendererProxy
{
    const int AlphaTested = 2450;

    static readonly int baseMap = Shader.PropertyId("_BaseMap"), emissiveMap = Shader.PropertyId("_EmissiveMap"), bumpMap = Shader.PropertyId("_BumpMap"), baseColor = Shader.PropertyId("_BaseColor"),
        emissiveColor = Shader.PropertyId("_EmissiveColor"), volumeAlpha = Shader.PropertyId("_VolumnAlpha"), alphaClip = Shader.PropertyId("_AlphaClip");

    readonly record struct Slot(int Queue, bool IsClipping, Color Color, Color Emissive, Texture2D? Albedo, Texture2D? Normal, Texture2D? Glow);

    readonly Renderer renderer;
    readonly Mesh? mesh;
    readonly Slot[] slots;

    public RendererProxy(Renderer renderer, BakeSettings settings)
    {
        (this.renderer, mesh) = (renderer, renderer.GetComponent<MeshFilter>()?.SharedMesh);
        slots = new Slot[renderer.SharedMaterials.Length];
        MappingProperties(settings);
    }

    /// <summary>Some part of it shines.</summary>
    public bool IsEmissive => Array.Exists(slots, slot => slot.Glow is not null);

    public void MappingProperties(BakeSettings s)
    {
        var materials = renderer.SharedMaterials;
        // The number of materials may have changed since construction, so both lengths limit the
        // loop. A null material gives a default slot, which counts as not clipping.
        for (var i = 0; i < slots.Length && i < materials.Length; i++)
            slots[i] = materials[i] is not { } m ? default : new(m.RenderQueue, m.Has(alphaClip) && m.GetFloat(alphaClip) == 1, GetColor(s.mappingColor, m), GetColor(s.mappingEmissiveColors, m),
                GetTexture2D(s.mappingAlbedo, m), GetTexture2D(s.mappingNormal, m), m.Has(emissiveMap) && m.GetTexture(emissiveMap) is Texture2D glow ? glow : null);
    }

    /// <param name="onlyCut">Leaves out what has no holes.</param>
    public void DrawRenderer(CommandList cmd, Material material, int pass, bool onlyCut, BakeSettings settings)
    {
        MappingProperties(settings);
        // Without a mesh the comparison with null is false and nothing is drawn. Submeshes beyond
        // the slots are left out.
        for (var part = 0; part < mesh?.SubMeshCount && part < slots.Length; part++)
        {
            ref var slot = ref slots[part];
            if (onlyCut && !slot.IsClipping)
                continue;
            cmd.SetGlobalFloat(volumeAlpha, slot.Queue == AlphaTested ? 0.5f : 1);
            cmd.SetGlobalColor(baseColor, slot.Color);
            cmd.SetGlobalColor(emissiveColor, slot.Emissive);
            // Globals keep their value from part to part, so a missing texture needs a neutral
            // one, or the part would wear that of the part before.
            cmd.SetGlobalTexture(baseMap, slot.Albedo ?? Texture2D.White);
            cmd.SetGlobalTexture(bumpMap, slot.Normal ?? Texture2D.FlatNormal);
            cmd.SetGlobalTexture(emissiveMap, slot.Glow ?? Texture2D.Black);
            cmd.DrawMesh(mesh, renderer.Transform.LocalToWorld, material, part, pass);
        }
    }

    /// <summary>
    /// The first name that the material has decides. If its texture is empty or not a Texture2D the
    /// result is null, and later names are not tried.
    /// </summary>
    static Texture2D? GetTexture2D(string mapping, Material material) => First(mapping, material) is var id and not 0 ? material.GetTexture(id) as Texture2D : null;
    static Color GetColor(string mapping, Material material) => First(mapping, material) is var id and not 0 ? material.GetColor(id) : Color.White;

    /// <summary>
    /// Returns 0 when no name fits, which both callers test for. The names are not trimmed, so a
    /// list must have no spaces after its commas.
    /// </summary>
    static int First(string mapping, Material material)
    {
        foreach (var name in mapping.Split(','))
            if (Shader.PropertyId(name) is var id && material.Has(id))
                return id;
        return 0;
    }
}
