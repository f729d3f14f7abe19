/*
 * Holds render settings for one camera as plain auto-properties, next to matrix, culling and
 * coordinate conversions. Each setting is stored as assigned and updates no other: changing
 * FieldOfView leaves the stored Projection alone. Main and Current are nullable, so check them
 * before use.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public sealed class Camera : Behaviour
{
    public static Camera? Main => throw null!;
    public static Camera? Current => throw null!;
    public CameraKind Kind { get; set; }
    public float Depth { get; set; }
    public float FieldOfView { get; set; }
    public float Near { get; set; }
    public float Far { get; set; }
    public float Aspect { get; set; }
    public float OrthoSize { get; set; }
    public bool Orthographic { get; set; }
    public Rect Viewport { get; set; }
    public Rect PixelRect { get; set; }
    public int PixelWidth => throw null!;
    public int PixelHeight => throw null!;
    public int CullingMask { get; set; }
    public RenderTexture? Target { get; set; }
    public Color Background { get; set; }
    public DepthTextureMode DepthTextures { get; set; }
    public bool AllowHdr { get; set; }
    public bool AllowDynamicResolution { get; set; }
    public bool OcclusionCulling { get; set; }
    public bool JitterTransparent { get; set; }
    public bool SphericalLayerCull { get; set; }
    /// <summary>
    /// The getter returns the array itself, so writing an element changes this camera without
    /// passing through the setter. It starts empty, so assign a longer array before indexing it.
    /// </summary>
    public float[] LayerCullDistances { get; set; } = [];
    public OpaqueSort OpaqueSort { get; set; }
    public Matrix4x4 Projection { get; set; }
    public Matrix4x4 UnjitteredProjection { get; set; }
    public Matrix4x4 WorldToCamera { get; set; }
    public Matrix4x4 CameraToWorld => throw null!;
    public void ResetProjection() => throw null!;
    public Matrix4x4 ObliqueProjection(Vector4 cameraSpacePlane) => throw null!;
    /// <summary>
    /// Test the returned bool before using p.
    /// </summary>
    public bool TryGetCullingParameters(out CullingParameters p) => throw null!;
    public Vector3 WorldToScreen(Vector3 p) => throw null!;
    public Vector3 WorldToViewport(Vector3 p) => throw null!;
    public Vector3 ScreenToWorld(Vector3 p) => throw null!;
    public Ray ScreenToRay(Vector3 p) => throw null!;
}
