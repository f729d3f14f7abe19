using DAraz.Interface;

namespace Halvor.Rendering;

/// <summary>
/// The farthest depths of the camera's picture, in ever coarser levels: what lies behind a texel of any of them is hidden there. Beside
/// them the nearest, and how far from the sun what one sees lies.
/// </summary>
public sealed class ZHizMap : ZSingleton<ZHizMap>, ILifecycle
{
    public const int MAX_HIZ_SIZE = 1024, INIT_DEPTH_KERNAL_INDEX = 4, GROUP_TILE_SIZE = 8;

    /// <summary>Levels that one dispatch writes at most.</summary>
    const int maxMipComputeCount_ = 4;

    public static class ShaderConstants
    {
        public static readonly int HizMap = Shader.PropertyId("_HizMap"), HizMapSize = Shader.PropertyId("_HizMapSize"), HizDepthBias = Shader.PropertyId("_HizDepthBias"),
            HizCameraMatrixVP = Shader.PropertyId("_HizCameraMatrixVP");
    }

    static readonly int[] outputs = [.. Enumerable.Range(0, maxMipComputeCount_).Select(i => Shader.PropertyId($"_HizOutput{i}"))];
    static readonly int sourceTexture = Shader.PropertyId("_SrcTextureMip"), parentTexture = Shader.PropertyId("_ParentTextureMip"), sourceSizeId = Shader.PropertyId("_HizSrcSize");

    static readonly LocalKeyword calculateNear = new("CALCULATE_NEAR_DEPTH");

    readonly HizMapData[] maps = [new(), new(), new()];
    ComputeShader? cs_;

    public HizMapData GetHizMapData(HizMapType type) => maps[(int)type];

    // Of the farthest depths, which most ask for.
    public RenderTexture? HizMap => maps[0].hizMap;
    public Vector4 HizMapSize => maps[0].hizMapSize;
    public Matrix4x4 HizCameraProjMatrix => maps[0].cameraProjMatrix;
    public Vector3 HizCameraPosition => maps[0].cameraPosition;

    public void Init() { }

    public void UnInit()
    {
        ReleaseHizMap();
        cs_ = null;
    }

    public void SetComputeShader(ComputeShader cs) => cs_ = cs;

    /// <summary>Makes a map anew: those of the camera from a depth texture, that of the sun from colours.</summary>
    public void Update(CommandList cmd, Vector2Int sourceSize, RenderTargetId source, HizMapType type, Vector3 hizCameraPos, Matrix4x4 hizCameraProj)
    {
        if (cs_ is null)
            return;
        var map = GetHizMapData(type);
        map.Fit(sourceSize);
        cmd.SetKeyword(cs_, calculateNear, type == HizMapType.NearDepth);
        Build(cmd, cs_, source, type == HizMapType.ShadowMask ? TexturePart.Default : TexturePart.Depth, map);
        cmd.SetKeyword(cs_, calculateNear, false);
        (map.cameraPosition, map.cameraProjMatrix) = (hizCameraPos, hizCameraProj);
    }

    /// <summary>The first dispatch takes what does not fill a whole one; later ones go on from the last level written.</summary>
    static void Build(CommandList cmd, ComputeShader cs, RenderTargetId source, TexturePart part, HizMapData map)
    {
        var hizMap = map.hizMap!;
        var levels = hizMap.MipCount;
        for (var done = 0; done < levels;)
        {
            var count = (levels - done) % maxMipComputeCount_ is var rest && rest > 0 ? rest : maxMipComputeCount_;
            var isFirst = done == 0;
            var kernel = count - 1 + (isFirst ? INIT_DEPTH_KERNAL_INDEX : 0);
            if (isFirst)
                cmd.SetComputeTexture(cs, kernel, sourceTexture, source, 0, part);
            else
                cmd.SetComputeTexture(cs, kernel, parentTexture, hizMap, done - 1);
            cmd.SetComputeVector(cs, sourceSizeId, map.SourceSize);
            for (var i = 0; i < count; i++)
                cmd.SetComputeTexture(cs, kernel, outputs[i], hizMap, done + i);
            var groups = Math.Max((hizMap.Width >> done) / GROUP_TILE_SIZE, 1);
            cmd.Dispatch(cs, kernel, groups, groups, 1);
            done += count;
        }
    }

    /// <summary>Gives a kernel what "shaders/hiz_cull.glsl" reads.</summary>
    public void Bind(CommandList cmd, ComputeShader cs, int kernel, float depthBias, HizMapType type = HizMapType.FarDepth)
    {
        var map = GetHizMapData(type);
        cmd.SetComputeTexture(cs, kernel, ShaderConstants.HizMap, map.hizMap);
        cmd.SetComputeVector(cs, ShaderConstants.HizMapSize, map.hizMapSize);
        cmd.SetComputeFloat(cs, ShaderConstants.HizDepthBias, depthBias);
        cmd.SetComputeMatrix(cs, ShaderConstants.HizCameraMatrixVP, map.cameraProjMatrix);
    }

    public void ReleaseHizMap()
    {
        foreach (var map in maps)
            map.Release();
    }
}
