/*
 * Renders the opaque scene and the sky through a camera mirrored at the water level, into a
 * texture that water shaders read. OnConfigure keeps the culling parameters and decides whether
 * the pass runs, OnSetup takes the targets, and Draw fills them, blurs if wanted and then restores
 * the camera. The fields view and blurs carry state between these steps, so their order matters.
 * The keyword tells shaders that the picture is there; it stays on after Draw until OnCleanup
 * finds the pass not configured, or OnDispose runs.
 */
namespace Halvor.Rendering;

/// <summary>Draws the scene a second time as it stands on its head in the water.</summary>
public sealed class ZPlanarReflectionsRenderPass : ZDrawObjectsPassSingleton<ZPlanarReflectionsRenderPass>
{
    const int MAX_MOBILE_REF_RESOLUTION = 540;
    const string Keyword = "_ENABLE_PLANAR_REFLECTION";
    const float BelowSurface = 0.1f;

    static readonly int texture = Shader.PropertyId("_PlanarReflectionTexture"), half = Shader.PropertyId("_PlanarReflectionDownTexture_01"), quarter = Shader.PropertyId("_PlanarReflectionDownTexture_02"),
        source = Shader.PropertyId("_CurrentTex"), blurRadius = Shader.PropertyId("_BlurRadius");

    [SerializeField] float m_ClipPlaneOffset;
    [SerializeField] float m_DownSampleRate = 0.9f;
    /// <summary>Metres from the camera to the farthest thing that is mirrored; the sky is always.</summary>
    [SerializeField] float reach = 150;
    [SerializeField] Material? m_Material;
    readonly Plane[] planes = new Plane[6];
    CullingParameters view;
    bool blurs;

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer)
    {
        view = cullingParameters;
        // The var pattern only names the volume and does not filter. A camera exactly at the water
        // level, or below it, gets no picture.
        return !renderer.IsFullScreenUI && !ZDrawSceneMaskPass.StandsForScene && FetchVolume<ZWaterSsprVolume>() is var water && water.IsActive() && cameraData.camera.Transform.Position.Y > water.waterHeight.Value;
    }

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        base.OnSetup(cmd, ref renderingData, renderer);
        var water = FetchVolume<ZWaterSsprVolume>();
        var size = renderingData.cameraData.cameraTargetDescriptor;
        var (width, height) = SizeOf(size.Width, size.Height, (int)water.planarReflectionDownScale.Value, m_DownSampleRate);
        // Only the first format has an alpha channel, so without generateAlpha shaders cannot tell
        // empty places by it.
        size = size with { Width = width, Height = height, DepthBits = 32, Format = water.generateAlpha.Value ? GraphicsFormat.R8G8B8A8_UNorm : GraphicsFormat.B10G11R11_UFloatPack32, Srgb = false };
        Take(cmd, texture, size);
        // Decided once here, because Draw may use the two smaller targets only if they were taken
        // below.
        blurs = water.planarReflectionBlur.Value && m_Material is not null;
        if (!blurs)
            return;
        Take(cmd, half, size with { Width = width / 2, Height = height / 2, DepthBits = 0 });
        Take(cmd, quarter, size with { Width = width / 4, Height = height / 4, DepthBits = 0 });
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var camera = renderingData.cameraData.camera;
        var water = FetchVolume<ZWaterSsprVolume>();
        // Scene points are mirrored first and then taken into the camera's view, so the scene
        // itself need not move.
        var mirrored = camera.WorldToCamera * ReflectMatrix(new Vector4(0, 1, 0, -water.waterHeight.Value));
        // The near plane is laid along the water instead of across the view, which cuts off what
        // lies deeper than 0.1 below the surface, before m_ClipPlaneOffset shifts it. Otherwise
        // the ground under the water would stand in front of the reflection.
        var projection = camera.ObliqueProjection(CameraSpacePlane(mirrored, new Vector3(0, water.waterHeight.Value - BelowSurface), Vector3.Up, 1));
        // With water at 3 and the camera at height 5, the mirrored eye is at height 1.
        var eye = (Vector3)mirrored.Inverse.GetColumn(3);

        cmd.SetRenderTarget(new RenderTargetId(texture));
        cmd.Clear(ClearFlag.All, default);
        cmd.SetViewProjection(mirrored, projection);
        // Mirroring reverses the winding of triangles; without this their back faces would be
        // drawn.
        cmd.SetInvertCulling(true);
        // No fog is laid over this picture.
        ZMobileDistanceFog.Show(cmd, true);
        // Shaders that work out the direction of view need the mirrored eye. The real position is
        // put back after the blur.
        cmd.SetGlobalVector(ZShaderPropertyId.worldSpaceCameraPos, eye);

        // What lies behind the camera or above its view may stand in the water.
        FrustumPlanes.Of(camera.Projection * mirrored, planes);
        for (var i = 0; i < planes.Length; i++)
            view.SetPlane(i, planes[i]);
        var ahead = camera.Transform.Forward;
        // Replaces the sixth plane: a point passes while its distance from the eye, measured along
        // ahead, is at most reach. At the default of 150, a point 151 along it is dropped.
        view.SetPlane(5, new Plane(ahead * -1, Vector3.Dot(ahead, eye) + reach));
        view.Options = 0;
        var seen = renderer.context!.Cull(ref view);
        var drawing = CreateDrawingSettings(m_ShaderTagIdList, ref renderingData, renderingData.cameraData.defaultOpaqueSortFlags);
        var filter = new FilteringSettings { Queue = RenderQueueRange.Opaque, LayerMask = Settings.filterSettings.LayerMask, RenderingLayerMask = uint.MaxValue };
        cmd.DrawRenderers(seen, drawing, filter);
        // The sky has the same haze as the one above the water.
        ZMobileDistanceFog.Show(cmd, !ZPostFogPass.Runs);
        var scene = ZSkyBoxPass.Instance;
        // With the scene's material asked for, the volume's own is ignored even if the scene has
        // none. Otherwise the volume's comes first and the scene's stands in. Without a mesh or
        // material the cleared background remains.
        var sky = water.planarReflectionUseSceneSkyMat.Value ? scene?.SkyMaterial : water.skyMat.Value ?? scene?.SkyMaterial;
        if ((water.mesh.Value ?? scene?.SkyMesh) is { } dome && sky is not null)
            cmd.DrawMesh(dome, Matrix4x4.Trs(eye, Quaternion.Euler(0, scene?.AngleY ?? 0, 0), Vector3.One), sky, 0, 0);
        // Must be undone, or later draws would show their back faces.
        cmd.SetInvertCulling(false);
        if (blurs)
            Blur(cmd, water.planarReflectionBlurRadius.Value);
        cmd.SetGlobalVector(ZShaderPropertyId.worldSpaceCameraPos, camera.Transform.Position);
        ZScriptableRenderer.SetCameraMatrices(cmd, renderingData.cameraData, setInverseMatrices: false);
        // For the water, which comes later.
        cmd.SetKeyword(Keyword, true);
    }

    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // After a frame that drew, the keyword has to outlast this pass, since the water reads it
        // later.
        if (!isConfigureSuccess)
            cmd.SetKeyword(Keyword, false);
    }

    public override void OnDispose()
    {
        base.OnDispose();
        Shader.DisableKeyword(Keyword);
    }

    /// <summary>
    /// Goes down to a quarter and back up, so the result ends in the texture that shaders already
    /// read. A picture of 864 by 486 passes through 432 by 243 and 216 by 121.
    /// </summary>
    void Blur(CommandList cmd, float radius)
    {
        cmd.SetGlobalFloat(blurRadius, radius);
        Step(texture, half);
        Step(half, quarter);
        Step(quarter, half);
        Step(half, texture);

        void Step(int from, int to)
        {
            cmd.SetGlobalTexture(source, new RenderTargetId(from));
            cmd.SetRenderTarget(new RenderTargetId(to), RenderTargetId.None);
            ZRenderingUtils.Cover(cmd, m_Material!, 0);
        }
    }

    /// <summary>Never higher than the most.</summary>
    internal static (int Width, int Height) SizeOf(int width, int height, int smaller, float rate)
    {
        // At smaller 2 and rate 0.9, 1920 by 1080 gives 864 by 486, which is kept. At smaller 1
        // and rate 1 the height of 1080 is over the limit, so both sides are scaled by 540 / 1080
        // to 960 by 540.
        float w = MathF.Ceiling(rate * ((float)width / smaller)), h = MathF.Ceiling(rate * ((float)height / smaller));
        return h > MAX_MOBILE_REF_RESOLUTION ? ((int)MathF.Ceiling(MAX_MOBILE_REF_RESOLUTION / h * w), MAX_MOBILE_REF_RESOLUTION) : ((int)w, (int)h);
    }

    /// <summary>To the other side of a plane.</summary>
    internal static Matrix4x4 ReflectMatrix(Vector4 plane)
    {
        // The normal must have length 1. For the plane (0, 1, 0, -h) row 1 becomes (0, -1, 0, 2h),
        // so y turns into 2h - y: at a water level of 3, height 5 goes to 1. The last row stays
        // that of the identity.
        var matrix = Matrix4x4.Identity;
        var normal = new Vector4(plane.X, plane.Y, plane.Z);
        matrix.SetRow(0, new Vector4(1, 0) - plane * (2 * normal.X));
        matrix.SetRow(1, new Vector4(0, 1) - plane * (2 * normal.Y));
        matrix.SetRow(2, new Vector4(0, 0, 1) - plane * (2 * normal.Z));
        return matrix;
    }

    /// <summary>
    /// Gives the plane in the space of m as a normal and a distance, for which points on the plane
    /// yield zero. A sideSign of -1 would keep the other side.
    /// </summary>
    Vector4 CameraSpacePlane(in Matrix4x4 m, Vector3 pos, Vector3 normal, float sideSign)
    {
        var place = m.MultiplyPoint3x4(pos + normal * m_ClipPlaneOffset);
        var direction = m.MultiplyVector(normal).Normalized * sideSign;
        return new Vector4(direction.X, direction.Y, direction.Z, -Vector3.Dot(place, direction));
    }
}
