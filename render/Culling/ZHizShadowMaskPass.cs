namespace Halvor.Rendering;

/// <summary>
/// Marks, as the sun sees the land, where there is anything that the camera sees. What throws its shadow elsewhere need not be drawn into the
/// cascades. The second of two covers them all.
/// </summary>
public sealed class ZHizShadowMaskPass : ZScriptableRendererPassSingleton<ZHizShadowMaskPass>
{
    internal const int SceneDebug = 1;
    const int Cascades = 2, ShadowMask = 0;

    static readonly int shadowMask = Id("_ShadowMask"), shadowMaskDepth = Id("_ShadowMaskDepth"), nearDepth = Id("_NearDepthTexture"), farDepth = Id("_FarDepthTexture"), tileSize = Id("_TileSize"),
        mipLevel = Id("_MipLevel"), viewInverse = Id("_ViewCameraVPMatrixInv"), drawMatrix = Id("_DrawCameraVPMatrix"), nearFar = Id("_CameraNearFar"), zBuffer = Id("_ViewCameraZBufferParams");

    [SerializeField] Vector2 m_ShadowMaskTileSizeInPixel = new(64, 64);
    readonly uint[] m_IndirectArgs = new uint[5];
    ComputeBuffer? m_IndirectArgsBuffer;
    ZShadowSliceData slice;
    int side;

    /// <summary>There is a mask of this frame.</summary>
    internal bool HasMask { get; private set; }

    public override bool OnInitialize()
    {
        if (!CheckMaterial("Farshore/PPS/ShadowMask"))
            return false;
        m_IndirectArgsBuffer ??= new(m_IndirectArgs.Length, sizeof(uint), BufferKind.IndirectArgs);
        return true;
    }

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && !renderer.IsExtendRenderScale && ZHizMapPass.Runs && ZShadowCastPass.Runs && ZShadowCastPass.Instance!.shadowSettings.cascadesCount == Cascades;

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        if (!ZShadowCastPass.Runs)
        {
            isConfigureSuccess = false;
            return;
        }
        slice = ZShadowCastPass.Instance!.shadowSliceDatas[Cascades - 1];
        var texels = slice.resolution / 2;
        Take(cmd, shadowMask, new() { Width = texels, Height = texels, Format = GraphicsFormat.R32_SFloat }, FilterMode.Point);
        Take(cmd, shadowMaskDepth, new() { Width = texels, Height = texels, DepthBits = 32 }, FilterMode.Point);
        var picture = renderingData.cameraData.cameraTargetDescriptor;
        side = TilesFor(m_ShadowMaskTileSizeInPixel, new(picture.Width, picture.Height));
    }

    /// <summary>Along each side of the picture: a power of two, so that a level of the depths has a texel for each.</summary>
    internal static int TilesFor(Vector2 wanted, Vector2Int picture) =>
        1 << Math.Max((int)MathF.Ceiling(MathF.Log2(1 / MathF.Max(wanted.X / picture.X, wanted.Y / picture.Y))), 1);

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var (map, texels) = (ZHizMap.Instance, slice.resolution / 2);
        cmd.SetRenderTarget(new RenderTargetId(shadowMask), new RenderTargetId(shadowMaskDepth));
        // The deepest box counts.
        cmd.Clear(ClearFlag.All, default, depth: 0);
        var matrix = slice.projectionMatrix * slice.viewMatrix;
        HasMask = DrawFrustumTileMesh(cmd, renderingData.cameraData.camera, matrix, ShadowMask);
        if (HasMask)
            map.Update(cmd, new(texels, texels), new RenderTargetId(shadowMask), HizMapType.ShadowMask, slice.viewMatrix.Inverse.GetColumn(3), matrix);
        ZScriptableRenderer.Rebind(cmd);
    }

    /// <summary>A box for each part of the picture, from the nearest thing in it to the farthest.</summary>
    /// <param name="matrix">Of the view in which they are drawn.</param>
    /// <returns>False while no depths are known.</returns>
    internal bool DrawFrustumTileMesh(CommandList cmd, Camera camera, in Matrix4x4 matrix, int pass)
    {
        var (map, mesh) = (ZHizMap.Instance, ShadowCacheUtils.volumeCube);
        if (map.GetHizMapData(HizMapType.NearDepth).hizMap is not { } near || map.HizMap is not { } far)
            return false;
        m_IndirectArgs[0] = mesh.IndexCount(0);
        m_IndirectArgs[1] = (uint)(side * side);
        cmd.SetBufferData<uint>(m_IndirectArgsBuffer!, m_IndirectArgs);
        cmd.SetGlobalTexture(farDepth, far);
        cmd.SetGlobalTexture(nearDepth, near);
        cmd.SetGlobalVector(tileSize, new Vector4(1f / side, 1f / side, side, side));
        cmd.SetGlobalInt(mipLevel, int.Log2(Math.Max(far.Width / side, 1)));
        cmd.SetGlobalMatrix(viewInverse, map.HizCameraProjMatrix.Inverse);
        cmd.SetGlobalMatrix(drawMatrix, matrix);
        cmd.SetGlobalVector(nearFar, new Vector4(camera.Near, camera.Far, ZShadowCastPass.Instance!.shadowSettings.shadowDistance));
        cmd.SetGlobalVector(zBuffer, GetCameraZBufferParams(camera));
        cmd.DrawMeshIndirect(mesh, 0, material!, pass, m_IndirectArgsBuffer!);
        return true;
    }

    /// <summary>As shaders get them: a depth texel z stands for the distance 1 / (z * params.z + params.w).</summary>
    internal static Vector4 GetCameraZBufferParams(Camera camera)
    {
        var ratio = camera.Far / camera.Near;
        return new(1 - ratio, ratio, (1 - ratio) / camera.Far, ratio / camera.Far);
    }

    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer) => HasMask = false;

    public override void OnDispose()
    {
        m_IndirectArgsBuffer?.Dispose();
        m_IndirectArgsBuffer = null;
        HasMask = false;
    }

    static int Id(string name) => Shader.PropertyId(name);
}
