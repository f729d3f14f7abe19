using Orvex.Utility.Quality;

namespace Halvor.Rendering;

/// <summary>
/// Lets the light of a lamp be seen in the air: as a ball or a cone round it, drawn by the <see cref="VolumeLightRenderingPass"/>.
/// The lamp itself shines only in frames in which its shadows are drawn.
/// </summary>
public sealed partial class VolumeLightObject : VeltBehaviour
{
    public const int PointLightPerObjectCount = 6, SpotLightPerObjectCount = 1;
    const int ShadowmapBits = 16;

    /// <summary>Texels along one side of a shadow.</summary>
    public int Resolution = 256;
    /// <summary>Stays when a scene has few details.</summary>
    public bool IsEssential = true;
    /// <summary>Its shadows come with the scene instead of being drawn.</summary>
    public bool IsBakeLight = true;
    /// <summary>How quickly a ball's light falls off.</summary>
    public float FalloffExponent = 2;
    /// <summary>How far from its range it is still seen.</summary>
    public float MaxDistance = 32;
    public float ShadowStrength = 1;
    public VolumeLightType Type;
    public Texture2D? BakeShadowMap;
    public Matrix4x4[] BakeShadowTransform = [];
    public Vector4 SaveBakeShadowInfo;
    Light? lightComponent_;
    Mesh? mesh_;
    Material? material_;

    public Light? LightComponent => lightComponent_;
    /// <summary>Its shadows are to be drawn.</summary>
    public bool UpdateRealtimeShadow { get; set; }
    /// <summary>Among the lights of the frame in which its shadows are drawn; -1 when it is not seen.</summary>
    public int VisibleLightIndex { get; set; } = -1;
    public bool drawLightSwitch { get; private set; }
    /// <summary>The camera stood in the light when it was drawn last.</summary>
    public bool inCamera_ { get; private set; }
    // One for each side that the lamp shines to.
    public ZShadowSliceData[] AdditionalLightsShadowSlices { get; } = new ZShadowSliceData[PointLightPerObjectCount];
    public Matrix4x4[] ShadowTransform { get; } = new Matrix4x4[PointLightPerObjectCount];
    public bool[] SetupSuccess { get; } = new bool[PointLightPerObjectCount];
    /// <summary>The sides' shadows, one beside the other.</summary>
    public RenderTexture? ShadowMaps { get; private set; }

    internal int Sides => Type == VolumeLightType.Point ? PointLightPerObjectCount : SpotLightPerObjectCount;

    protected override void Awake()
    {
        lightComponent_ = GetComponent<Light>();
        mesh_ = GetComponent<MeshFilter>()?.SharedMesh;
        material_ = GetComponent<MeshRenderer>()?.SharedMaterial;
        drawLightSwitch = lightComponent_ is not null && mesh_ is not null && material_ is not null;
        if (!drawLightSwitch)
            ZDebug.LogError("light, mesh or material is null");
    }

    protected override void OnEnable()
    {
        if (!IsBakeLight)
            CreateShadowMap();
        VolumeLightMgr.Instance.AddRenderingLighting(this);
        UpdateRealtimeShadow = !IsBakeLight;
        UpdateLightInfos();
    }

    protected override void OnDisable()
    {
        ReleaseShadowMap();
        VolumeLightMgr.Instance.RemRenderingShadow(this);
        VolumeLightMgr.Instance.RemRenderingLighting(this);
    }

    protected override void Update()
    {
        if (lightComponent_ is not { } light)
            return;
        if (UpdateRealtimeShadow)
            VolumeLightMgr.Instance.AddRenderingShadow(this);
        light.Enabled = UpdateRealtimeShadow;
        if (light.Type == VeltEngine.LightType.Point)
            Transform.LocalScale = Vector3.One * (2 * light.Range);
    }

    /// <summary>Scenes with few details have only those that matter; they can always be put out.</summary>
    public void SetEnabled(bool enable, int sceneDetailGrade, EQualityPlatform platform)
    {
        var grade = (ESceneDetailGrade)sceneDetailGrade;
        if (enable && (IsEssential ? platform != EQualityPlatform.Standalone && grade == ESceneDetailGrade.ELow : grade < ESceneDetailGrade.EHigh))
            return;
        lightComponent_?.Enabled = enable;
        drawLightSwitch = enable;
    }

    public void BakedCall() => UpdateRealtimeShadow = false;

    public void CreateShadowMap()
    {
        ReleaseShadowMap();
        if (GraphicsDevice.MobileShaderApi)
            return;
        ShadowMaps = ZShadowUtils.CreateShadowTexture(Scenode.Name, Resolution * Sides, Resolution, ShadowmapBits);
        Array.Clear(SetupSuccess);
    }

    public void ReleaseShadowMap()
    {
        ShadowMaps?.Release();
        ShadowMaps = null;
    }
}
