/*
 * Keeps what is set for a light, and a list of the lights that run now. OnRun puts a light into
 * the list and OnStop takes it out; VisibleLights walks the list to choose lights for a view, and
 * VisibleLight then reads the chosen ones live. The setters only store: no value is checked or
 * clamped, and a change counts from the next time someone reads it.
 */
namespace VeltEngine;

/// <summary>A lamp or the sun. It shines along its z axis; what lies outside its culling mask stays dark.</summary>
public sealed class Light : Behaviour
{
    /// <summary>
    /// In the order in which they started, which List.Remove keeps for the rest. Of equally bright
    /// lights VisibleLights prefers the one that stands earlier here.
    /// </summary>
    static readonly List<Light> running = [];

    [SerializeField] LightType type_ = LightType.Point;
    [SerializeField] Color color_ = Color.White;
    /// <summary>
    /// For a lamp VisibleLights divides this by 1 plus the squared distance: 1 at 10 units gives
    /// 1/101, about 0.0099. A lamp at zero is never chosen, a sun still is.
    /// </summary>
    [SerializeField] float intensity_ = 1;
    [SerializeField] float bounceIntensity_ = 1;
    [SerializeField] float range_ = 10;
    [SerializeField] float spotAngle_ = 30;
    [SerializeField] float innerSpotAngle_ = 21.80208f;
    [SerializeField] float shadowStrength_ = 1;
    [SerializeField] float shadowNearPlane_ = 0.2f;
    [SerializeField] float shadowBias_ = 0.05f;
    [SerializeField] float shadowNormalBias_ = 0.4f;
    [SerializeField] LightShadowMode shadows_;
    [SerializeField] LightRenderMode renderMode_;
    [SerializeField] LightBakeType baking_ = LightBakeType.RealTime;
    /// <summary>
    /// All 32 bits set; zero makes VisibleLights skip the light, even a sun.
    /// </summary>
    [SerializeField] int cullingMask_ = -1;
    [SerializeField] uint renderingLayerMask_ = 1;
    [SerializeField] bool frustumCullsCasters_ = true;

    internal static List<Light> Running => running;

    /// <summary>The way over the object would be longer, and there may be thousands of lights.</summary>
    internal Transform Place { get; private set; } = null!;

    public LightType Type { get => type_; set => type_ = value; }
    /// <summary>As on a screen; shaders get it in linear light.</summary>
    public Color Color { get => color_; set => color_ = value; }
    public float Intensity { get => intensity_; set => intensity_ = value; }
    public float BounceIntensity { get => bounceIntensity_; set => bounceIntensity_ = value; }
    public float Range { get => range_; set => range_ = value; }
    /// <summary>The whole cone, in degrees.</summary>
    public float SpotAngle { get => spotAngle_; set => spotAngle_ = value; }
    public float InnerSpotAngle { get => innerSpotAngle_; set => innerSpotAngle_ = value; }
    public float ShadowStrength { get => shadowStrength_; set => shadowStrength_ = value; }
    public float ShadowNearPlane { get => shadowNearPlane_; set => shadowNearPlane_ = value; }
    public float ShadowBias { get => shadowBias_; set => shadowBias_ = value; }
    public float ShadowNormalBias { get => shadowNormalBias_; set => shadowNormalBias_ = value; }
    public LightShadowMode Shadows { get => shadows_; set => shadows_ = value; }
    public LightRenderMode RenderMode { get => renderMode_; set => renderMode_ = value; }
    public LightBakeType Baking { get => baking_; set => baking_ = value; }
    public int CullingMask { get => cullingMask_; set => cullingMask_ = value; }
    public uint RenderingLayerMask { get => renderingLayerMask_; set => renderingLayerMask_ = value; }
    public bool FrustumCullsCasters { get => frustumCullsCasters_; set => frustumCullsCasters_ = value; }

    private protected override void OnRun()
    {
        // Set before the light is listed, since VisibleLights reads Place of listed lights without
        // a null check.
        Place = Transform;
        running.Add(this);
    }

    private protected override void OnStop() => running.Remove(this);
}
