/*
 * Renders one plant from nine directions into a 3 by 3 atlas, once per kind of picture, and turns
 * each atlas into a lasting texture. Init gathers the plant's renderers into m_proxies and
 * measures its bounds. Setting s_genMesh makes the next Draw run GenRes, which calls BakeAtlas and
 * a finishing blit for each kind. The kinds share the atlas texture, so each must be blitted out
 * before the next is captured. Of creates textures at first use and keeps them by name until
 * OnDispose.
 */
namespace Halvor.Rendering;

/// <summary>Captures a plant from eight sides and from above into one picture of nine parts, so that a card can stand for it far away.</summary>
public sealed class ZImposterBakePass : ZScriptableRendererPassSingleton<ZImposterBakePass>
{
    public const int k_atlasCount = 3, k_resolution = 1024;
    const int AlphaSize = 256;
    const string ShaderName = "Farshore/Imposter/VegeLodMaker";

    static readonly int farPlane = Shader.PropertyId("_FarPlane"), atlasIndex = Shader.PropertyId("_AtlasIndex"), baseMap = Shader.PropertyId("_BaseMap"),
        centerAndScale = Shader.PropertyId("_AreaCenter"), normalLerp = Shader.PropertyId("_NormalLerp");

    /// <summary>
    /// Index i looks 45 * i degrees round the vertical from Forward, and index 8 looks straight
    /// down. The index also decides the part of the atlas.
    /// </summary>
    internal static readonly Vector3[] s_captureDir = [.. Enumerable.Range(0, 8).Select(i => Quaternion.Euler(0, 45 * i, 0) * Vector3.Forward), Vector3.Up * -1];

    /// <summary>Makes all pictures in the next frame.</summary>
    public static bool s_genMesh;

    public BakeSettings settings = new();
    readonly List<RendererProxy> m_proxies = [];
    readonly Dictionary<string, RenderTexture> textures = [];
    Texture2D? m_alphaTex;
    Scenode? m_targetVege;
    Bounds m_vegeBounds;
    Camera? eye;
    float m_size;

    public bool IsEmissive { get; private set; }

    public override bool OnInitialize() => CheckMaterial(ShaderName);

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        m_targetVege is not null && (s_genMesh || cameraData.camera.Kind == CameraKind.Game);

    /// <param name="useCustomBounds">Else the bounds grow round all of it.</param>
    public void Init(Scenode? target, Bounds bounds, bool forceUpdate, bool useCustomBounds)
    {
        // The && binds first: a null target is refused in any case, the same target only without
        // forceUpdate. That makes a call in every frame cheap.
        if (target is null || !target || ReferenceEquals(target, m_targetVege) && !forceUpdate)
            return;
        (m_targetVege, m_vegeBounds) = (target, bounds);
        m_proxies.Clear();
        var renderers = new List<Renderer>();
        target.GetComponentsInChildren(false, renderers);
        foreach (var renderer in renderers)
        {
            m_proxies.Add(new(renderer, settings));
            if (!useCustomBounds)
                m_vegeBounds.Encapsulate(renderer.Bounds);
        }
        // Settled here once; GenRes leaves out the emissive capture by it.
        IsEmissive = m_proxies.Exists(proxy => proxy.IsEmissive);
    }

    /// <summary>
    /// Only looks up and creates nothing, so the answer is null until that kind has been made.
    /// </summary>
    public RenderTexture? GetAtlasRT(AtlasType type) => textures.GetValueOrDefault(type switch
    {
        AtlasType.Albedo => "_AlbedoTexture",
        AtlasType.Normal => "_NormalTexture",
        AtlasType.Emissive => "_EmissiveTexture",
        AtlasType.Merge => "_MergeADVTexture",
        _ => "",
    });

    /// <summary>
    /// The plant itself is drawn into this one, so it alone has a depth buffer; the others are made
    /// without.
    /// </summary>
    public RenderTargetId GetAtlasTexture() => Of("_AtlasTargetTexture", depth: 32);
    public RenderTargetId GetAlbedoTexture() => Of("_AlbedoTexture");
    public RenderTargetId GetEmissiveTexture() => Of("_EmissiveTexture");
    /// <summary>
    /// Normals are data and not colours, so an sRGB conversion would bend them.
    /// </summary>
    public RenderTargetId GetNormalTexture() => Of("_NormalTexture", isLinear: true);
    public RenderTargetId GetMergeTexture() => Of("_MergeADVTexture", isLinear: true);
    public RenderTargetId GetDilationTexture() => Of("_DilationTexture", isLinear: true);

    /// <summary>One kind of capture from all sides.</summary>
    public void BakeAtlas(CommandList cmd, RenderContext context, int pass, bool clear, bool isVolumnPass)
    {
        cmd.SetRenderTarget(GetAtlasTexture());
        // Depth is cleared in either case, or the last capture would hide this one. Without clear,
        // the colours stay and are drawn over.
        cmd.Clear(clear ? ClearFlag.All : ClearFlag.Depth, default);
        var extents = m_vegeBounds.Extents;
        // The largest extent serves for all sides, so all parts have one scale. Extents of (1, 2,
        // 1) with sizeExt 1.05 give 2.1, hence a view 4.2 wide and high and a far plane at 4.2.
        m_size = settings.sizeExt * MathF.Max(extents.X, MathF.Max(extents.Y, extents.Z));
        // The game's own camera goes on looking where it does.
        eye ??= NewEye();
        (eye.OrthoSize, eye.Far) = (m_size, 2 * m_size);
        const float side = (float)k_resolution / k_atlasCount;
        for (var i = 0; i < s_captureDir.Length; i++)
        {
            var way = s_captureDir[i];
            // The eye stands m_size back from the upright axis through the origin. With 2.1 and
            // sizeOff 0.95 it is 1.995 high and sees heights from -0.105 to 4.095 from the side,
            // so a plant 4 high with its foot at the origin fits.
            eye.Transform.Position = Vector3.Up * (m_size * settings.sizeOff) - way * m_size;
            // Looking straight down, Up would be parallel to the view and could not fix the turn,
            // so Forward takes its place.
            eye.Transform.Rotation = Quaternion.LookRotation(way, way.Y == 0 ? Vector3.Up : Vector3.Forward);
            cmd.SetGlobalFloat(farPlane, eye.Far);
            // The integer division gives the row before the multiplication: part 5 is column 2,
            // row 1 and starts at (682.7, 341.3).
            cmd.SetViewport(new Rect(i % k_atlasCount * side, i / k_atlasCount * side, side, side));
            cmd.SetViewProjection(eye.WorldToCamera, Matrix4x4.Ortho(-m_size, m_size, -m_size, m_size, eye.Near, eye.Far));
            foreach (var proxy in m_proxies)
                proxy.DrawRenderer(cmd, material!, pass, isVolumnPass, settings);
        }
    }

    /// <summary>How much of one part is covered, to be read at once.</summary>
    public Texture2D GetAlphaTexture(int index, CommandList cmd, RenderContext context)
    {
        var alpha = Of("_AlphaRT", size: AlphaSize);
        m_alphaTex ??= new Texture2D(AlphaSize, AlphaSize, TextureFormat.RGBA32, mips: false);
        cmd.SetGlobalInt(atlasIndex, index);
        cmd.SetGlobalTexture(baseMap, GetAtlasTexture());
        cmd.Blit(GetAtlasTexture(), alpha, material, material!.FindPass("Blit Alpha"));
        // ReadPixels reads at once, so the recorded commands must be submitted before it. Clearing
        // the list keeps them from running again when the caller executes it.
        context.Execute(cmd);
        cmd.Clear();
        context.Submit();
        RenderTexture.Active = textures["_AlphaRT"];
        m_alphaTex.ReadPixels(new Rect(0, 0, AlphaSize, AlphaSize), 0, 0);
        m_alphaTex.Apply();
        // The same texture comes back from each call, so the next call overwrites it. This pass
        // owns and destroys it.
        return m_alphaTex;
    }

    /// <summary>All pictures of the plant: colours, light of its own, normals, and how covered, far and thick it is.</summary>
    public void GenRes(RenderContext context, CommandList cmd)
    {
        cmd.SetGlobalVector(centerAndScale, settings.norCenterAndScale);
        cmd.SetGlobalFloat(normalLerp, settings.normalLerp);
        Bake("Albedo", "Blit Aldedo", GetAlbedoTexture());
        Bake("Normal", "Blit Normal", GetNormalTexture());
        if (IsEmissive)
            Bake("Emissive", "Blit Emissive", GetEmissiveTexture());
        Bake("Depth", "Blit Depth", GetMergeTexture());

        void Bake(string capture, string finish, RenderTargetId into)
        {
            BakeAtlas(cmd, context, material!.FindPass(capture), clear: true, isVolumnPass: false);
            cmd.Blit(GetAtlasTexture(), into, material, material.FindPass(finish));
        }
    }

    /// <summary>A mesh that one sees from inside.</summary>
    public static Mesh ReverseTri(Mesh mesh) => mesh.Reversed();

    public override void OnDispose()
    {
        foreach (var texture in textures.Values)
            VeltObject.Destroy(texture);
        textures.Clear();
        if (m_alphaTex is not null)
            VeltObject.Destroy(m_alphaTex);
        if (eye is not null && eye)
            VeltObject.Destroy(eye.Scenode);
        (m_alphaTex, eye, m_targetVege) = (null, null, null);
        m_proxies.Clear();
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        if (!s_genMesh)
            return;
        // Reset before the work, so that one request gives one capture.
        s_genMesh = false;
        GenRes(renderer.context!, cmd);
        // The capture changed the view, projection and target, so the camera's own are put back
        // for what follows.
        ZScriptableRenderer.SetCameraMatrices(cmd, renderingData.cameraData, setInverseMatrices: false);
        ZScriptableRenderer.SetActiveRenderTarget(cmd, renderer.cameraColorTarget, renderer.cameraDepthTarget);
    }

    /// <summary>
    /// A texture that exists is found by name alone; depth, colour space and size count only at the
    /// first call for it.
    /// </summary>
    RenderTargetId Of(string name, int depth = 0, bool isLinear = false, int size = k_resolution)
    {
        if (!textures.TryGetValue(name, out var texture))
            textures.Add(name, texture = new RenderTexture(new RenderTextureDescriptor { Width = size, Height = size, DepthBits = depth, Format = GraphicsFormat.R8G8B8A8_UNorm, Srgb = !isLinear, Samples = 1 })
                { Name = name, Filter = FilterMode.Bilinear });
        return texture;
    }

    static Camera NewEye()
    {
        // Disabled because BakeAtlas uses it only for its matrix and its clip distances.
        var camera = new Scenode("imposter camera").AddComponent<Camera>();
        (camera.Enabled, camera.Orthographic, camera.Near) = (false, true, 0.01f);
        return camera;
    }
}
