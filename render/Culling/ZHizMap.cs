using DAraz.Interface;

namespace Halvor.Rendering;

/// <summary>
/// The farthest depth of the camera's picture, in ever coarser levels: what lies behind a texel of any of them is hidden there.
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

    ComputeShader? cs_;
    RenderTexture? hizMap;
    Vector2Int sourceSize;

    public RenderTexture? HizMap => hizMap;
    /// <summary>Width, height and number of levels.</summary>
    public Vector4 HizMapSize { get; private set; }
    /// <summary>From the world to the picture that the map was made of.</summary>
    public Matrix4x4 HizCameraProjMatrix { get; private set; }
    public Vector3 HizCameraPosition { get; private set; }

    public void Init() { }

    public void UnInit()
    {
        ReleaseHizMap();
        cs_ = null;
    }

    public void SetComputeShader(ComputeShader cs) => cs_ = cs;

    /// <summary>Makes the map anew from a depth texture.</summary>
    public void Update(CommandList cmd, Vector2Int sourceSize, RenderTargetId source, Vector3 hizCameraPos, Matrix4x4 hizCameraProj)
    {
        if (cs_ is null)
            return;
        Fit(sourceSize);
        Build(cmd, cs_, source);
        (HizCameraPosition, HizCameraProjMatrix) = (hizCameraPos, hizCameraProj);
    }

    /// <summary>A side of the map for a picture; it has no more levels than leave two texels.</summary>
    internal static (int Side, int Levels) SizeFor(Vector2Int picture)
    {
        var side = (int)Math.Min(Math.Min(PowerAbove(picture.X / 2), PowerAbove(picture.Y / 2)), MAX_HIZ_SIZE);
        return (side, Math.Max(int.Log2(side), 1));

        static uint PowerAbove(int half) => System.Numerics.BitOperations.RoundUpToPowerOf2((uint)Math.Max(half, 1));
    }

    void Fit(Vector2Int picture)
    {
        if (hizMap is not null && picture == sourceSize)
            return;
        sourceSize = picture;
        var (side, levels) = SizeFor(picture);
        if (hizMap?.Width == side)
            return;
        ReleaseHizMap();
        // Half numbers cannot tell apart what is farther than a few steps.
        hizMap = new(new() { Width = side, Height = side, Format = GraphicsFormat.R32_SFloat, Mips = levels > 1, MipCount = levels, RandomWrite = true }) { Name = "_HizMap", Filter = FilterMode.Point };
        hizMap.Create();
        HizMapSize = new(side, side, levels, 0);
    }

    /// <summary>The first dispatch takes what does not fill a whole one; later ones go on from the last level written.</summary>
    void Build(CommandList cmd, ComputeShader cs, RenderTargetId source)
    {
        var levels = hizMap!.MipCount;
        for (var done = 0; done < levels;)
        {
            var count = (levels - done) % maxMipComputeCount_ is var rest && rest > 0 ? rest : maxMipComputeCount_;
            var isFirst = done == 0;
            var kernel = count - 1 + (isFirst ? INIT_DEPTH_KERNAL_INDEX : 0);
            if (isFirst)
                cmd.SetComputeTexture(cs, kernel, sourceTexture, source, 0, TexturePart.Depth);
            else
                cmd.SetComputeTexture(cs, kernel, parentTexture, hizMap, done - 1);
            cmd.SetComputeVector(cs, sourceSizeId, new(sourceSize.X, sourceSize.Y, (float)sourceSize.X / hizMap.Width, (float)sourceSize.Y / hizMap.Height));
            for (var i = 0; i < count; i++)
                cmd.SetComputeTexture(cs, kernel, outputs[i], hizMap, done + i);
            var groups = Math.Max((hizMap.Width >> done) / GROUP_TILE_SIZE, 1);
            cmd.Dispatch(cs, kernel, groups, groups, 1);
            done += count;
        }
    }

    /// <summary>Gives a kernel what "shaders/hiz_cull.glsl" reads.</summary>
    public void Bind(CommandList cmd, ComputeShader cs, int kernel, float depthBias)
    {
        cmd.SetComputeTexture(cs, kernel, ShaderConstants.HizMap, hizMap);
        cmd.SetComputeVector(cs, ShaderConstants.HizMapSize, HizMapSize);
        cmd.SetComputeFloat(cs, ShaderConstants.HizDepthBias, depthBias);
        cmd.SetComputeMatrix(cs, ShaderConstants.HizCameraMatrixVP, HizCameraProjMatrix);
    }

    public void ReleaseHizMap()
    {
        hizMap?.Release();
        hizMap = null;
    }
}
