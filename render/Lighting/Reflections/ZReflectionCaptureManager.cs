namespace Halvor.Rendering;

/// <summary>The light that comes from a scene's sky, and the pictures of its surroundings that shiny things mirror.</summary>
public sealed class ZReflectionCaptureManager : VeltBehaviour
{
    const int SkySide = 128, Harmonics = 7, HighestMip = 6;
    /// <summary>Hours after which the pictures of the time of day are mixed anew.</summary>
    const float Step = 0.5f;

    static readonly int skyLightColor = Shader.PropertyId("_SkyLightColor"), skyReflection = Shader.PropertyId("_SkyLightReflectionCapture"), maxMip = Shader.PropertyId("_ReflectionCubemapMaxMip"),
        parameters = Shader.PropertyId("_SkyLightParameters");
    static readonly int[] irradiance = [.. Enumerable.Range(1, Harmonics).Select(i => Shader.PropertyId($"_SkyIrradianceEnvironmentMap0{i}"))];

    public Cubemap? SkyLightCubemap;
    public ESkyLightDiffuseIrradianceMapSize CubemapResolution = ESkyLightDiffuseIrradianceMapSize._512x512;
    public float SkyLightIntensity = 1;
    public Color SkyLightColor = new(0.514918f, 0.854993f, 0.947307f);
    /// <summary>From below comes one colour, whatever the pictures show there.</summary>
    public bool SkyLightLowerHemishpereIsSolidColor = true;
    public Color SkyLightLowerHemisphereColor = new(0.396755f, 0.445201f, 0.439657f);
    public List<ZReflectionCapture> Captures = [];
    [SerializeField] ComputeShader? m_SHCompute;
    /// <summary>The light from all sides in seven rows. Those of a clear day until others are made.</summary>
    [SerializeField] Vector4[] m_SkyIrradianceEnvironmentMap = [.. Daylight];
    RenderTexture? m_SkyLightReflectionCapture;
    int m_CurrentUpdateIndex;
    float takenAt;

    static ReadOnlySpan<Vector4> Daylight => new Vector4[]
    {
        new(0.00318140909f, -1.60628804e-06f, 0.298076302f, 0.692178726f), new(0.00328721898f, 1.86436102e-06f, 0.273796886f, 0.716336429f), new(0.00327748596f, 3.83523593e-06f, 0.2765674f, 0.713571489f),
        new(2.18640298e-06f, -1.875213e-06f, 0.01018224f, 0.00169099204f), new(1.07157598e-06f, 1.73434103e-06f, 0.0105342697f, 0.00155112206f), new(-6.21540011e-08f, 3.19587002e-06f, 0.0104922904f, 0.00156716199f),
        new(0.003374147f, 0.00348967593f, 0.00347656896f, 1),
    };

    public static ZReflectionCaptureManager? Instance { get; private set; }
    /// <summary>The scene's environment, while it has one.</summary>
    public static IReflectionCaptureTimer? g_Timer { get; set; }

    public ComputeShader? SHCompute => m_SHCompute;
    /// <summary>The sky's light is measured with the next picture.</summary>
    internal bool m_BuildSH { get; set; }
    /// <summary>The sky's mirror image is made with the next picture.</summary>
    internal bool m_BuildSP { get; private set; }

    internal Color LowerColor => SkyLightLowerHemisphereColor with { A = SkyLightLowerHemishpereIsSolidColor ? 1 : 0 };

    public static float Luminance(Vector3 linearColor) => 0.3f * linearColor.X + 0.59f * linearColor.Y + 0.11f * linearColor.Z;

    protected override void OnEnable()
    {
        ReflectionCaptureGenerate.Instance.Init(this, Captures);
        m_SkyLightReflectionCapture = new RenderTexture(new RenderTextureDescriptor
        {
            Width = SkySide, Height = SkySide, Dimension = TextureDimension.Cube, Format = GraphicsFormat.R16G16B16A16_SFloat, Mips = true, Samples = 1,
        }) { Name = "sky", Filter = FilterMode.Trilinear };
        m_SkyLightReflectionCapture.Create();
        for (var i = 0; i < Harmonics && m_SkyIrradianceEnvironmentMap.Length == Harmonics; i++)
            Shader.SetGlobalVector(irradiance[i], m_SkyIrradianceEnvironmentMap[i]);
        Shader.SetGlobalTexture(skyReflection, m_SkyLightReflectionCapture);
        Shader.SetGlobalFloat(maxMip, HighestMip);
        var below = SkyLightLowerHemisphereColor;
        Shader.SetGlobalVector(parameters, new Vector4(Harmonics, Luminance(new Vector3(below.R + 1, below.G + 1, below.B + 1) * 0.5f)));
        m_BuildSP = true;
        m_CurrentUpdateIndex = 0;
        Instance = this;
    }

    protected override void OnDisable()
    {
        ReflectionCaptureGenerate.Instance.Dispose();
        Shader.SetGlobalTexture(skyReflection, null);
        m_SkyLightReflectionCapture?.Release();
        m_SkyLightReflectionCapture = null;
        if (ReferenceEquals(Instance, this))
            Instance = null;
    }

    protected override void Update()
    {
        // Where the scene has weather, that gives the sky its colour.
        if (FarshoreEnvInterface.instance is null)
            Shader.SetGlobalVector(skyLightColor, SkyLightColor * SkyLightIntensity);
        if (g_Timer?.GetCurrentTime() is { } hour && MathF.Abs(hour - takenAt) >= Step)
        {
            takenAt = hour;
            UpdateReflectionCaptures();
        }
        if (!MultiLightPass.IsRuntimeActive)
            UpdateAlone();
    }

    public void BakeAll()
    {
        Initialize();
        m_BuildSH = true;
    }

    public void Initialize()
    {
        OnDisable();
        OnEnable();
    }

    /// <summary>All captures are made anew, one with each picture.</summary>
    public void UpdateReflectionCaptures() => m_CurrentUpdateIndex = 0;

    /// <summary>Low grades have no pass that does it.</summary>
    void UpdateAlone()
    {
        var list = CommandList.Get("reflections");
        MultiLightUpdate(list);
        Graphics.Execute(list);
        CommandList.Return(list);
    }

    internal void MultiLightUpdate(CommandList cmd)
    {
        if (m_BuildSH)
        {
            m_BuildSH = false;
            if (m_SkyIrradianceEnvironmentMap.Length != Harmonics)
                m_SkyIrradianceEnvironmentMap = [.. Daylight];
            ReflectionCaptureGenerate.Instance.BuildSH(cmd, m_SHCompute, m_SkyIrradianceEnvironmentMap);
        }
        if (m_BuildSP)
        {
            m_BuildSP = false;
            ReflectionCaptureGenerate.Instance.BuildSP(cmd, m_SkyLightReflectionCapture!);
        }
        if (m_CurrentUpdateIndex < Captures.Count)
            ReflectionCaptureGenerate.Instance.Update(cmd, m_CurrentUpdateIndex++);
    }
}
