/*
 * Binds a texture and a matching sampler to a unit, and skips the GL call where the unit already
 * has them. Bind turns the texture's settings into a Sampling, for which SamplerOf finds or
 * creates the sampler object. What is bound is remembered per unit, so a binding made elsewhere on
 * these units would go unnoticed here. Forget has to be called for a deleted texture, or a new one
 * with its number would be skipped as already bound.
 */
using Silk.NET.OpenGL;

namespace VeltEngine;

/// <summary>Textures and samplers bound for shaders, and the sampler objects themselves.</summary>
internal static class TextureUnits
{
    /// <summary>
    /// Equal values share one sampler, so whatever SamplerOf sets on a sampler has to be part of
    /// this key.
    /// </summary>
    readonly record struct Sampling(FilterMode Filter, TextureWrap Wrap, int Aniso, float MipBias, bool HasMips, bool Compares);

    static readonly Dictionary<Sampling, uint> samplers = [];
    /// <summary>
    /// Indexed by unit, which must be below 32; 0 means that nothing is bound.
    /// </summary>
    static readonly uint[] boundTextures = new uint[32], boundSamplers = new uint[32];

    public static void Bind(uint unit, Texture texture, uint handle, bool compares)
    {
        var gl = GraphicsDevice.Gl;
        if (boundTextures[unit] != handle)
        {
            boundTextures[unit] = handle;
            gl.BindTextureUnit(unit, handle);
        }
        // Built anew at each call, so a changed filter, wrap or bias takes effect at the next Bind
        // even if the texture itself stays bound.
        var sampler = SamplerOf(new Sampling(FilterOf(texture), texture.Wrap, AnisoOf(texture), texture.MipBias, texture.MipCount > 1, compares));
        if (boundSamplers[unit] == sampler)
            return;
        boundSamplers[unit] = sampler;
        gl.BindSampler(unit, sampler);
    }

    /// <summary>GL may give a deleted texture's number to a new one.</summary>
    public static void Forget(uint texture)
    {
        foreach (ref var bound in boundTextures.AsSpan())
            if (bound == texture)
                bound = 0;
    }

    /// <summary>GL gives nothing between whole numbers.</summary>
    static FilterMode FilterOf(Texture t) => t.Format is GraphicsFormat.R8_UInt or GraphicsFormat.R16_UInt or GraphicsFormat.R32_UInt ? FilterMode.Point : t.Filter;

    /// <summary>
    /// Point filtering always gives 1. ForcedOn raises low levels and keeps higher ones: 2 becomes
    /// 8, 16 stays 16.
    /// </summary>
    static int AnisoOf(Texture t) => FilterOf(t) == FilterMode.Point ? 1 : RenderQuality.Anisotropic switch
    {
        AnisotropicMode.Off => 1,
        AnisotropicMode.ForcedOn => Math.Max(t.AnisoLevel, 8),
        _ => t.AnisoLevel,
    };

    static uint SamplerOf(in Sampling s)
    {
        if (samplers.TryGetValue(s, out var sampler))
            return sampler;
        var gl = GraphicsDevice.Gl;
        gl.CreateSamplers(1, out sampler);
        // Only the smallest filter may name mips, as GL takes none for magnifying. Without mips it
        // must not name them, or GL would treat a texture lacking the full chain as incomplete.
        // Bilinear reads the nearest mip, the last case blends two.
        var (smallest, largest) = (s.Filter, s.HasMips) switch
        {
            (FilterMode.Point, false) => (GLEnum.Nearest, GLEnum.Nearest),
            (FilterMode.Point, true) => (GLEnum.NearestMipmapNearest, GLEnum.Nearest),
            (_, false) => (GLEnum.Linear, GLEnum.Linear),
            (FilterMode.Bilinear, true) => (GLEnum.LinearMipmapNearest, GLEnum.Linear),
            _ => (GLEnum.LinearMipmapLinear, GLEnum.Linear),
        };
        gl.SamplerParameter(sampler, SamplerParameterI.MinFilter, (int)smallest);
        gl.SamplerParameter(sampler, SamplerParameterI.MagFilter, (int)largest);
        var wrap = (int)(s.Wrap switch { TextureWrap.Clamp => GLEnum.ClampToEdge, TextureWrap.Mirror => GLEnum.MirroredRepeat, _ => GLEnum.Repeat });
        gl.SamplerParameter(sampler, SamplerParameterI.WrapS, wrap);
        gl.SamplerParameter(sampler, SamplerParameterI.WrapT, wrap);
        gl.SamplerParameter(sampler, SamplerParameterI.WrapR, wrap);
        gl.SamplerParameter(sampler, SamplerParameterF.LodBias, s.MipBias);
        // Otherwise GL's default of 1 stays, which means no anisotropy.
        if (s.Aniso > 1 && GraphicsDevice.MaxAnisotropy > 1)
            gl.SamplerParameter(sampler, SamplerParameterF.MaxAnisotropy, Math.Min(s.Aniso, GraphicsDevice.MaxAnisotropy));
        // Shaders then read the result of a comparison instead of the depth: 1 where their
        // reference is less than or equal to what is stored, otherwise 0.
        if (s.Compares)
        {
            gl.SamplerParameter(sampler, SamplerParameterI.CompareMode, (int)GLEnum.CompareRefToTexture);
            gl.SamplerParameter(sampler, SamplerParameterI.CompareFunc, (int)GLEnum.Lequal);
        }
        return samplers[s] = sampler;
    }
}
