/*
 * Keeps what a graphic is drawn with until its canvas puts the picture together. The Set methods
 * compare with what is held and return when nothing changed; otherwise they store it and call
 * CanvasTree.Touch, which marks the canvases above as stale up to the first that overrides
 * sorting.
 */
using VeltEngine.UI;

namespace VeltEngine;

/// <summary>What a graphic hands to its canvas: a mesh, materials, textures, and a colour on top of the vertices'.</summary>
[NeedsRect]
public sealed class CanvasRenderer : Component
{
    Material?[] materials = new Material?[1];
    Color color = Color.White;

    internal UIMesh Mesh { get; } = new();
    internal Texture? Texture { get; private set; }
    internal Texture? AlphaTexture { get; private set; }

    public int MaterialCount
    {
        get => materials.Length;
        // Asking for 0 or less still leaves one slot; growing keeps the old materials and adds
        // null ones.
        set => Array.Resize(ref materials, Math.Max(value, 1));
    }

    /// <summary>
    /// The cast turns -1 into 4294967295, so one comparison rejects negative and too large indices.
    /// </summary>
    internal Material? GetMaterial(int i) => (uint)i < (uint)materials.Length ? materials[i] : null;

    public void SetMaterial(Material m, int i)
    {
        // The index must be below MaterialCount, or this throws, unlike GetMaterial.
        if (ReferenceEquals(materials[i], m))
            return;
        materials[i] = m;
        CanvasTree.Touch(Transform);
    }

    public void SetTexture(Texture? t)
    {
        if (ReferenceEquals(Texture, t))
            return;
        Texture = t;
        CanvasTree.Touch(Transform);
    }

    public void SetAlphaTexture(Texture? t)
    {
        if (ReferenceEquals(AlphaTexture, t))
            return;
        AlphaTexture = t;
        CanvasTree.Touch(Transform);
    }

    public void SetColor(Color c)
    {
        if (color.Equals(c))
            return;
        color = c;
        CanvasTree.Touch(Transform);
    }

    public Color GetColor() => color;
    public float GetInheritedAlpha() => CanvasGroup.Over(Transform).Alpha;
}
