/*
 * Result of RenderContext.Cull, later handed to DrawRenderers and ShadowDrawingSettings, so
 * culling has to come first.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public sealed class CullingResults
{
    public NativeArray<VisibleLight> VisibleLights => throw null!;
    public NativeArray<int> LightIndexMap { get; set; }
    public bool GetShadowCasterBounds(int light, out Bounds b) => throw null!;
    /// <summary>
    /// Check the returned bool before using the out matrices and split data; the spot and point
    /// variants follow the same pattern.
    /// </summary>
    public bool DirectionalShadow(int light, int split, int splitCount, Vector3 ratios, int resolution, float nearOffset, out Matrix4x4 view, out Matrix4x4 proj, out ShadowSplitData s) => throw null!;
    public bool SpotShadow(int light, out Matrix4x4 view, out Matrix4x4 proj, out ShadowSplitData s) => throw null!;
    public bool PointShadow(int light, CubeFace face, float fovBias, out Matrix4x4 view, out Matrix4x4 proj, out ShadowSplitData s) => throw null!;
}
