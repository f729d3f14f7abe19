/*
 * Keeps two square textures of trodden ground that follow the player. Each Draw writes the last
 * picture, shifted by the player's movement and faded, into GrassOffsetRTOffset, copies it back
 * into GrassOffsetRT and then stamps the Sphere mesh on top. OnSetup makes both textures and
 * resets LastPos, from which Draw gets the shift. The result goes out through global shader values
 * and a keyword, which OnCleanup and OnDispose switch off.
 */
namespace Halvor.Rendering;

/// <summary>
/// Keeps a small picture of the ground round the player, seen from above: where somebody has walked just now, the grass still lies
/// down. Plants read it.
/// </summary>
public sealed class GrassOffsetRenderPass : ZScriptableRendererPassSingleton<GrassOffsetRenderPass>
{
    const string Keyword = "_GRASS_OFFSET";
    const int Stamp = 0, Fade = 1, Copy = 2, SmallBuild = 1, LargeBuild = 3;

    static readonly int offsetParam = Shader.PropertyId("OffsetParam"), cameraPosition = Shader.PropertyId("GrassOffsetCameraPos"), side = Shader.PropertyId("GrassOffsetSize"), texture = Shader.PropertyId("GrassOffsetRT"),
        fadedTexture = Shader.PropertyId("_GrassOffsetRTOffset"), model = Shader.PropertyId("_GRASS_M"), view = Shader.PropertyId("_GRASS_V"), projection = Shader.PropertyId("_GRASS_P");

    /// <summary>8 bits are too coarse for a slow fade.</summary>
    public GraphicsFormat format = GraphicsFormat.R16_SFloat;
    [SerializeField] Mesh? Sphere;
    /// <summary>What rises again in a second.</summary>
    [SerializeField] float ClearIntensity = 0.1f;
    // How wide bodies of different build tread.
    [SerializeField] float BuildS = 1, BuildM = 1, BuildL = 1;
    /// <summary>Metres of ground along one side of the picture.</summary>
    [SerializeField] float range = 24;
    [SerializeField] int downSample = 8;
    public float XOffset, ZOffset;
    [SerializeField] float YOffset = 5, OffsetIntensity = 0.5f;
    RenderTexture? GrassOffsetRT, GrassOffsetRTOffset;
    /// <summary>
    /// MainPosition at the last Draw, which is where the kept picture is centred until the next
    /// shift.
    /// </summary>
    Vector4 LastPos;

    /// <summary>Where the player treads.</summary>
    public Vector4 MainPosition { get; set; }
    public int CurrentBuild { get; set; }

    public override bool OnInitialize() => CheckMaterial("Farshore/PPS/Only Color");

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) => !renderer.IsFullScreenUI && Sphere is not null;

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // A target 1920 wide with downSample 8 gives a square of 240 texels. The lower limit of 1
        // keeps a tiny target from giving an empty texture.
        var texels = Math.Max(renderingData.cameraData.cameraTargetDescriptor.Width / downSample, 1);
        if (GrassOffsetRT is { } kept && kept.Width == texels)
            return;
        Release();
        // LastPos starts at the present place, so the first Draw shifts by nothing.
        var size = new RenderTextureDescriptor { Width = texels, Height = texels, Samples = 1, Format = format };
        (GrassOffsetRT, GrassOffsetRTOffset, LastPos) = (RenderTexture.GetTemporary(size), RenderTexture.GetTemporary(size), MainPosition);
        // Draw reads this texture first, so it must start empty. The other one is written by the
        // Fade step before it is read.
        cmd.SetRenderTarget(GrassOffsetRT, RenderTargetId.None);
        cmd.Clear(ClearFlag.Color, default);
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var m = material!;
        // The picture moves against the player: a step of 0.6 m to the east with a range of 24
        // gives a shift of -0.6 / 24 = -0.025 of its width.
        var way = LastPos - MainPosition;
        var (x, y, z) = (MainPosition.X, MainPosition.Y, MainPosition.Z);
        var scale = CurrentBuild switch { SmallBuild => BuildS, LargeBuild => BuildL, _ => BuildM };
        // Frame time makes the fade independent of the frame rate: 0.1 a second is about 0.0017 in
        // a frame at 60 Hz.
        m.SetVector(offsetParam, new Vector4(Time.DeltaTime * ClearIntensity, way.X / range, way.Z / range, 1));
        m.SetMatrix(model, Matrix4x4.Trs(new Vector3(x, y, z), Quaternion.Identity, new Vector3(scale, 1, scale)));
        // Straight down: the picture's right is east, its top is north.
        m.SetMatrix(view, new Matrix4x4 { M00 = 1, M03 = -x, M12 = 1, M13 = -z, M21 = 1, M23 = -y - YOffset, M33 = 1 });
        // The eye stands YOffset above the player and sees twice as deep. With 5, it captures from
        // 5 m above the player's height to 5 m below it.
        m.SetMatrix(projection, Matrix4x4.Ortho(-range / 2, range / 2, -range / 2, range / 2, 0, 2 * YOffset));

        cmd.SetGlobalTexture(texture, GrassOffsetRT);
        // A texture should not be read and written in one draw, so the faded picture is made in
        // the second texture and copied back.
        cmd.SetRenderTarget(GrassOffsetRTOffset, RenderTargetId.None);
        ZRenderingUtils.Cover(cmd, m, Fade);
        cmd.SetGlobalTexture(fadedTexture, GrassOffsetRTOffset);
        cmd.SetRenderTarget(GrassOffsetRT, RenderTargetId.None);
        ZRenderingUtils.Cover(cmd, m, Copy);
        // The stamp comes after the copy, which would otherwise paint over it. Its place and width
        // come from the _GRASS_M matrix, hence the identity here.
        cmd.DrawMesh(Sphere!, Matrix4x4.Identity, m, 0, Stamp);
        cmd.SetGlobalVector(cameraPosition, new Vector4(x, y + YOffset, z, OffsetIntensity));
        cmd.SetGlobalFloat(side, range);
        cmd.SetKeyword(Keyword, true);
        // The steps above left the ground texture as the target, so the camera is bound again for
        // what draws next.
        renderer.BindCamera(cmd);
        LastPos = MainPosition;
    }

    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // Without a Draw the picture is not renewed, so plants must stop reading it.
        if (!isConfigureSuccess)
            cmd.SetKeyword(Keyword, false);
    }

    public override void OnDispose()
    {
        Shader.DisableKeyword(Keyword);
        Release();
    }

    /// <summary>
    /// Kept apart from OnDispose because OnSetup replaces the textures without touching the
    /// keyword. Both fields become null so that nothing is released twice.
    /// </summary>
    void Release()
    {
        if (GrassOffsetRT is not null)
            RenderTexture.ReleaseTemporary(GrassOffsetRT);
        if (GrassOffsetRTOffset is not null)
            RenderTexture.ReleaseTemporary(GrassOffsetRTOffset);
        GrassOffsetRT = GrassOffsetRTOffset = null;
    }
}
