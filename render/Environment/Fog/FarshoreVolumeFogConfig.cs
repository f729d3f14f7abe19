/*
 * Gives the box's renderer a material of its own and describes the fog to the shader through it.
 * OnEnable makes the copy and Apply writes the settings once; after that Update writes only the
 * density. A box that is moved or given other settings must therefore be disabled and enabled
 * again to show them. OnDisable restores the shared material and destroys the copy.
 */
namespace Halvor.Rendering;

/// <summary>Fog that fills the box of its object: a valley, the mouth of a cave, a yard.</summary>
public sealed class FarshoreVolumeFogConfig : VeltBehaviour
{
    /// <summary>
    /// Hundredth lets small shader values be set as handier numbers: a noise scale of 0.234 arrives
    /// as 0.00234. Gap keeps the border's width above zero when border is 0.
    /// </summary>
    const float Hundredth = 0.01f, Gap = 0.0001f;

    static readonly int densityId = Shader.PropertyId("_Density");

    public Color mainColor = Color.White;
    public float mainColorStrength = 0.5f, lightColorStrength = 0.5f;
    public Vector3 windDir = Vector3.Right;
    public float density = 0.5f;
    public int raymarchQuality = 6;
    public float raymarchMinStep = 0.3f, jittering = 0.5f, dithering = 1;
    public bool enableTimeFade;
    /// <summary>Density over the hours.</summary>
    public KeyframeCurve timeOfDay = new([]);
    public bool enableRadiusFade, enableDistanceFade;
    public float radius = 500, crossStart = 200, crossEnd = 300, border = 0.18f;
    public Texture2D? fogNoisekTex;
    public float fogNoiseScale = 0.234f, fogNoiseStrength = 1, fogNoiseSpeed = 1;
    /// <summary>Wisps in it, and where on the ground it lies.</summary>
    public Texture? fogDetailTex;
    public Texture2D? fogMaskTex;
    public float fogDetailScale = 0.165f, fogDetailStrength = 0.4f, fogDetailOffset = -0.5f, fogDetailSpeed = 2.5f, fogMaskStrength = 1;
    /// <summary>
    /// A non-null own means that the copy is in use and the depth copy is retained.
    /// </summary>
    Material? shared, own;

    protected override void OnEnable()
    {
        // Leaves own null on failure, which turns Update and OnDisable into no-ops.
        if (GetComponent<MeshRenderer>() is not { SharedMaterial: { } material } renderer)
        {
            ZDebug.LogError("missing mat.");
            return;
        }
        // Place and size are each box's own.
        (shared, own) = (material, new Material(material));
        renderer.SharedMaterial = own;
        ZCopyDepthPass.Retain();
        Apply(own);
    }

    /// <summary>
    /// Without the time fade, or without an environment to ask, the factor is 1. A density of 0.5
    /// at an hour where the curve gives 0.4 is sent as 0.2.
    /// </summary>
    protected override void Update() =>
        own?.SetFloat(densityId, density * (enableTimeFade && FarshoreEnvInterface.instance is { } environment ? timeOfDay.Evaluate(environment.GetCurWeatherTime24()) : 1));

    protected override void OnDisable()
    {
        // OnEnable then retained nothing, and a Release here would upset the count.
        if (own is null)
            return;
        ZCopyDepthPass.Release();
        // Done before the copy is destroyed, so that the renderer is not left with a dead
        // material.
        if (GetComponent<MeshRenderer>() is { } renderer)
            renderer.SharedMaterial = shared;
        Destroy(own);
        own = null;
    }

    void Apply(Material m)
    {
        // Half the scale serves as the box's half size, which fits a mesh one unit wide. Rotation
        // is not passed on.
        Vector3 center = Transform.Position, half = Transform.LossyScale * 0.5f;
        m.SetColor("_MainColor", mainColor);
        m.SetVector("_BoundsCenter", center);
        m.SetVector("_BoundsExtents", half);
        // For X and then Z, the width of the soft border and the half size inside it. A half size
        // of 10 with a border of 0.18 gives 1.8001 and 8.2.
        m.SetVector("_BoundsBorder", new Vector4(border * half.X + Gap, half.X * (1 - border), border * half.Z + Gap, half.Z * (1 - border)));
        // Y is the floor of the box and Z its full height: a centre at 5 with a half height of 3
        // gives 2 and 6.
        m.SetVector("_BoundsData", new Vector4(0, center.Y - half.Y, 2 * half.Y));
        m.SetVector("_RayMarchSettings", new Vector4(raymarchQuality, dithering * Hundredth, jittering, raymarchMinStep));
        m.SetVector("_WindDirection", windDir);
        m.SetTexture("_MainTex", fogNoisekTex);
        // When the distance fade is off, its start is put farther away than any distance in a
        // scene.
        m.SetFloat("_FogCrossStart", enableDistanceFade ? crossStart : float.MaxValue);
        m.SetFloat("_FogCrossEnd", crossEnd);
        m.SetFloat("_NoiseScale", fogNoiseScale * Hundredth);
        m.SetFloat("_NoiseStrength", fogNoiseStrength);
        m.SetFloat("_NoiseSpeed", fogNoiseSpeed * Hundredth);
        m.SetFloat("_MainColorStrength", mainColorStrength);
        m.SetFloat("_LightColorStrength", lightColorStrength);
        m.SetFloat("_Radius", enableRadiusFade ? radius : 0);
        m.SetVector("_DetailData", new Vector4(fogDetailStrength, fogDetailOffset, fogDetailScale * Hundredth));
        // 0.5 divided by the half size is one over the full width, so a box 20 wide gets 0.05 and
        // spans one mask picture. The scale in X and Z must not be 0, or the result is infinite.
        m.SetVector("_MaskSettings", new Vector4(0.5f / half.X, 0.5f / half.Z, fogMaskStrength));
        m.SetFloat("_DetailSpeed", fogDetailSpeed * Hundredth);
        Show("_ENABLE_DETAIL_NOISE", "_DetailTex", fogDetailTex);
        Show("_ENABLE_MASK", "_MaskTex", fogMaskTex);

        // Keeps keyword and picture in step. The keyword is switched off explicitly because the
        // copy starts with those of the shared material.
        void Show(string keyword, string property, Texture? picture)
        {
            m.SetTexture(property, picture);
            if (picture is null)
                m.DisableKeyword(keyword);
            else
                m.EnableKeyword(keyword);
        }
    }
}
