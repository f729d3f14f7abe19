/*
 * Says how RenderContext.DrawRenderers draws; it is passed there by ref.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public struct DrawingSettings
{
    /// <summary>
    /// Fields not assigned here start at zero, false or null, so MainLightIndex begins at 0.
    /// </summary>
    public DrawingSettings(ShaderTag first, SortingSettings s) => Sorting = s;
    public SortingSettings Sorting;
    public void SetTag(int i, ShaderTag t) => throw null!;
    public PerObjectData PerObject;
    public int MainLightIndex, OverridePass;
    public bool DynamicBatching, Instancing;
    public Material? OverrideMaterial, FallbackMaterial;
}
