/*
 * Answers what the graphics device can do, so callers can choose a path before creating resources.
 * The boolean capability properties are constants, while format support is asked per format and
 * usage.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public static class GraphicsDevice
{
    public static void StartNull() => throw null!;
    public static GraphicsKind Kind => throw null!;
    public static bool TextureOriginTop => false;
    public static bool ReversedDepth => false;
    public static bool SupportsSubPasses => false;
    public static bool MobileShaderApi => false;
    public static bool HiddenSurfaceRemoval => false;
    public static bool DisplayRequiresSrgbConversion => false;
    public static bool SupportsCompute => true;
    public static bool SupportsReadback => true;
    public static bool SupportsMipStreaming => true;
    public static bool Supports(GraphicsFormat f, FormatUsage u) => throw null!;
    public static bool Supports(RenderTextureFormat f) => throw null!;
    public static GraphicsFormat DefaultFormat(DefaultFormat kind) => throw null!;
    /// <summary>
    /// Returns p unchanged whatever intoTexture says, which agrees with TextureOriginTop and
    /// ReversedDepth both being false.
    /// </summary>
    public static Matrix4x4 GpuProjection(Matrix4x4 p, bool intoTexture) => p;
}
