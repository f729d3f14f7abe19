/*
 * Component through which a UI graphic hands over its materials, textures and colour.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine;

public sealed class CanvasRenderer : Component
{
    public int MaterialCount { get; set; }
    /// <summary>
    /// Materials are addressed by index, so i belongs with MaterialCount.
    /// </summary>
    public void SetMaterial(Material m, int i) => throw null!;
    /// <summary>
    /// Null is an accepted argument type here.
    /// </summary>
    public void SetTexture(Texture? t) => throw null!;
    public void SetAlphaTexture(Texture? t) => throw null!;
    public void SetColor(Color c) => throw null!;
    public Color GetColor() => throw null!;
    public float GetInheritedAlpha() => throw null!;
}
