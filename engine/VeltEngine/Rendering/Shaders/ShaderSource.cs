namespace VeltEngine;

internal enum PropertyKind { Float, Int, Vector, Color, HdrColor, Texture2D, Texture2DArray, Texture3D, Cube }

/// <summary>A value that a shader declares, with its default. Textures name a built-in one.</summary>
internal readonly record struct ShaderProperty(string Name, PropertyKind Kind, Vector4 Value, string Texture = "white")
{
    public bool IsNumber => Kind < PropertyKind.Texture2D;
}

/// <summary>A state that is fixed, or looked up like a uniform when drawn.</summary>
internal readonly record struct StateValue(int Constant, int PropertyId = 0)
{
    public static implicit operator StateValue(int v) => new(v);
}

/// <summary>Fixed state as a pass declares it.</summary>
internal sealed class PassStateSource
{
    public StateValue Cull = (int)CullMode.Back, DepthTest = (int)CompareFunction.LessEqual, DepthWrite = 1, ColorMask = 15;
    public StateValue Blend = 0, BlendSource = (int)BlendFactor.One, BlendTarget = (int)BlendFactor.Zero, BlendSourceAlpha = (int)BlendFactor.One, BlendTargetAlpha = (int)BlendFactor.Zero;
    public StateValue Stencil = 0, StencilRef = 0, StencilReadMask = 255, StencilWriteMask = 255;
    public StateValue StencilCompare = (int)CompareFunction.Always, StencilPass = (int)StencilOp.Keep, StencilFail = (int)StencilOp.Keep, StencilDepthFail = (int)StencilOp.Keep;
    public float DepthBias, SlopeBias;

    /// <summary>The properties that decide about some of it.</summary>
    public IEnumerable<int> Ids => new[]
    {
        Cull, DepthTest, DepthWrite, ColorMask, Blend, BlendSource, BlendTarget, BlendSourceAlpha, BlendTargetAlpha,
        Stencil, StencilRef, StencilReadMask, StencilWriteMask, StencilCompare, StencilPass, StencilFail, StencilDepthFail,
    }.Select(value => value.PropertyId).Where(id => id != 0);
}

/// <summary>GLSL of one stage and the line it starts at.</summary>
internal readonly record struct StageSource(string Code, int Line);

internal sealed record PassSource(string Name, string Tag, PassStateSource State, StageSource Vertex, StageSource Fragment);

/// <summary>A calculation and the size of its groups.</summary>
internal sealed record KernelSource(string Name, int X, int Y, int Z, StageSource Code);

/// <summary>A shader file as it was read: passes for drawing, or kernels for calculating.</summary>
internal sealed class ShaderSource
{
    public required string File { get; init; }
    public string Name { get; set; } = "";
    public string Fallback { get; set; } = "";
    public int Queue { get; set; } = 2000;
    public List<ShaderProperty> Properties { get; } = [];
    /// <summary>Of each group at most one keyword is on.</summary>
    public List<string[]> Keywords { get; } = [];
    public List<string> Includes { get; } = [];
    public List<PassSource> Passes { get; } = [];
    public List<KernelSource> Kernels { get; } = [];

    /// <summary>One bit for each declared keyword that is on, in the order of the file; the first of a group wins.</summary>
    public ulong VariantOf(KeywordSet own)
    {
        var (variant, bit) = (0ul, 0);
        foreach (var group in Keywords)
        {
            for (var i = 0; i < group.Length; i++)
                if (own.Contains(group[i]) || Shader.IsKeywordEnabled(group[i]))
                {
                    variant |= 1ul << (bit + i);
                    break;
                }
            bit += group.Length;
        }
        return variant;
    }
}
