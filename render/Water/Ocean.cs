/*
 * Draws the moving water from a callback that ZOceanRenderPass invokes with a camera. OnEnable
 * publishes the waves through Init and registers the callback; OnDisable withdraws it and frees
 * what Init made. The callback and Update share isDrawn, by which the object's own renderer is
 * switched off while the callback draws.
 */
namespace Halvor.Rendering;

/// <summary>Open water to the horizon, with waves. Its mesh goes with the camera in steps, so that the waves stay where they are.</summary>
public sealed partial class Ocean : VeltBehaviour
{
    const float quantizeValue = 6.25f, forwards = 10, yOffset = 0;
    const int SurfacePass = 1;

    static readonly int CameraRoll = Shader.PropertyId("_CameraRoll"), InvViewProjection = Shader.PropertyId("_InvViewProjection");
    static readonly Vector3 greatest = Vector3.One * 15_000, enough = Vector3.One * 5000;

    static Ocean? _instance;

    [SerializeField] OceanSettingsData? settingsData;
    [SerializeField] OceanSurfaceData? surfaceData;
    [SerializeField] OceanResources? resources;
    Action<CommandList, Camera>? afterCameraRendering_;
    Mesh? mesh;
    MeshRenderer? still;
    bool isDrawn = true;

    /// <summary>That of the loaded scenes.</summary>
    public static Ocean? Instance => _instance is { } known && known ? known : _instance = FindFirst<Ocean>();

    protected override void Awake()
    {
        // Near 15000 neighbouring floats lie about 0.001 apart, so this tolerance accepts only
        // that exact scale.
        if ((Transform.LocalScale - greatest).SquaredLength < 1e-10f)
            Transform.LocalScale = enough;
    }

    protected override void OnEnable()
    {
        Init();
        mesh = GetComponent<MeshFilter>()?.SharedMesh;
        still = GetComponent<MeshRenderer>();
        ZOceanRenderPass.Callback = afterCameraRendering_ = afterCameraRendering;
    }

    /// <summary>Where no pass draws the waves, the water lies still.</summary>
    protected override void Update()
    {
        // Reads and clears the mark that the callback sets: a draw after this Update hides the
        // renderer at the next one, and a gap without draws shows it again.
        still?.Enabled = !isDrawn;
        isDrawn = false;
    }

    protected override void OnDisable()
    {
        // Another ocean enabled later may have put its own callback there, which must stay.
        if (ZOceanRenderPass.Callback == afterCameraRendering_)
            ZOceanRenderPass.Callback = null;
        Release();
    }

    void afterCameraRendering(CommandList cmd, Camera camera)
    {
        // Leaves before isDrawn is set, so Update does not hide the renderer for a draw that never
        // happened.
        if (mesh is null || still?.SharedMaterial is not { } material)
            return;
        isDrawn = true;
        cmd.SetGlobalFloat(CameraRoll, camera.Transform.LocalEulerAngles.Z);
        cmd.SetGlobalMatrix(InvViewProjection, (GraphicsDevice.GpuProjection(camera.Projection, false) * camera.WorldToCamera).Inverse);
        cmd.DrawMesh(mesh, Matrix4x4.Trs(PlaceBefore(camera.Transform), Quaternion.Identity, Transform.LocalScale), material, 0, SurfacePass);
    }

    internal Vector3 PlaceBefore(Transform camera)
    {
        var (ahead, own) = (camera.TransformPoint(Vector3.Forward * forwards), Transform.Position);
        // Steps are whole multiples of 6.25, cut toward zero: 20 / 6.25 = 3.2 gives 18.75, and -20
        // gives -18.75. Height stays that of the ocean, whatever the camera's.
        return own + new Vector3(Step(ahead.X), yOffset, Step(ahead.Z));

        static float Step(float at) => MathF.Truncate(at / quantizeValue) * quantizeValue;
    }
}
