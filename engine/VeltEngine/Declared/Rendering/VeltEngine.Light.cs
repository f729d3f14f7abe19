/*
 * Describes one light: its shape, colour, shadow settings and the masks that limit what it
 * affects. These are plain auto-properties, so setters neither clamp nor cross-check.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public sealed class Light : Behaviour
{
    public LightType Type { get; set; }
    public Color Color { get; set; }
    public float Intensity { get; set; }
    public float BounceIntensity { get; set; }
    public float Range { get; set; }
    public float SpotAngle { get; set; }
    /// <summary>
    /// Nothing here keeps this at or below SpotAngle; callers must.
    /// </summary>
    public float InnerSpotAngle { get; set; }
    public float ShadowStrength { get; set; }
    public float ShadowNearPlane { get; set; }
    public float ShadowBias { get; set; }
    public float ShadowNormalBias { get; set; }
    public LightShadowMode Shadows { get; set; }
    public LightRenderMode RenderMode { get; set; }
    public LightBakeType Baking { get; set; }
    public int CullingMask { get; set; }
    public uint RenderingLayerMask { get; set; }
    public bool FrustumCullsCasters { get; set; }
}
