/*
 * Makes and destroys the textures of an upscaler. Create or CreateLow makes the lasting ones,
 * which differ only in the precision of a few formats; Destroy releases them. The textures for
 * automatic masks come and go separately, as the option is switched. The temporary ones belong to
 * a command list rather than to this object: they are taken by shader id before the passes of a
 * frame and must be released on the same list afterwards.
 */
using static FidelityFX.Fsr3ShaderIDs;

namespace FidelityFX;

/// <summary>Textures that an upscaler keeps from frame to frame, and those that it needs only while it works on one.</summary>
sealed class Fsr3Resources
{
    /// <summary>
    /// The bias sizes are tied to MakeMaximumBias, whose list of factors needs one entry for each
    /// column.
    /// </summary>
    const int MaximumBiasTextureWidth = 16, MaximumBiasTextureHeight = 16, LanczosWidth = 128;

    /// <summary>By how much narrower the filter may be at most, by how far a pixel lies from the nearest small one.</summary>
    static readonly float[] MaximumBias = MakeMaximumBias();

    public Texture2D? DefaultExposure, DefaultReactive, LanczosLut, MaximumBiasLut;
    /// <summary>
    /// AutoReactive doubles as a sign: while it is null, the context takes the whole set for
    /// automatic masks as not made.
    /// </summary>
    public RenderTexture? SpdAtomicCounter, AutoExposure, SceneLuminance, AutoReactive, AutoComposition;
    // They take turns: one is read while the other is written.
    public readonly RenderTexture?[] DilatedMotionVectors = new RenderTexture?[2], LockStatus = new RenderTexture?[2], InternalUpscaled = new RenderTexture?[2],
        LumaHistory = new RenderTexture?[2], PrevPreAlpha = new RenderTexture?[2], PrevPostAlpha = new RenderTexture?[2];

    public void Create(in Fsr3.ContextDescription contextDescription) => Create(contextDescription, GraphicsFormat.R32_SFloat, GraphicsFormat.R32G32_SFloat, GraphicsFormat.R32_UInt);

    /// <summary>
    /// Halves the float formats and takes a smaller counter. Table turns its values into Half to
    /// suit.
    /// </summary>
    public void CreateLow(in Fsr3.ContextDescription contextDescription) => Create(contextDescription, GraphicsFormat.R16_SFloat, GraphicsFormat.R16G16_SFloat, GraphicsFormat.R8_UInt);

    public void CreateTcrAutogenResources(in Fsr3.ContextDescription contextDescription)
    {
        // The largest render size, so that the textures still fit when a frame is rendered
        // smaller.
        var size = contextDescription.MaxRenderSize;
        AutoReactive = Make("FSR3_AutoReactive", size, GraphicsFormat.R8_UNorm);
        AutoComposition = Make("FSR3_AutoComposition", size, GraphicsFormat.R8_UNorm);
        // This format has no alpha, so only the colour is remembered.
        MakePair(PrevPreAlpha, "FSR3_PrevPreAlpha", size, GraphicsFormat.B10G11R11_UFloatPack32);
        MakePair(PrevPostAlpha, "FSR3_PrevPostAlpha", size, GraphicsFormat.B10G11R11_UFloatPack32);
    }

    /// <summary>They are small already.</summary>
    public void CreateTcrAutogenLowResources(in Fsr3.ContextDescription contextDescription) => CreateTcrAutogenResources(contextDescription);

    /// <summary>
    /// Sized by this frame's render size, unlike the lasting textures, which take the largest.
    /// </summary>
    public static void CreateAliasableResources(CommandList commandList, in Fsr3.ContextDescription contextDescription, Fsr3.DispatchDescription dispatchDescription) =>
        Take(commandList, dispatchDescription.RenderSize, contextDescription.DisplaySize, GraphicsFormat.R32_UInt, GraphicsFormat.R32_SFloat);

    public static void CreateLowQualityAliasableResources(CommandList commandList, in Fsr3.ContextDescription contextDescription, Fsr3.DispatchDescription dispatchDescription) =>
        Take(commandList, dispatchDescription.RenderSize, contextDescription.DisplaySize, GraphicsFormat.R8_UInt, GraphicsFormat.R16_SFloat);

    public static void DestroyAliasableResources(CommandList commandList)
    {
        // Must name the same six ids as Take, or a texture would stay taken after the frame.
        foreach (var id in (ReadOnlySpan<int>)[UavReconstructedPrevNearestDepth, UavDilatedDepth, UavLockInputLuma, UavDilatedReactiveMasks, UavPreparedInputColor, UavNewLocks])
            commandList.ReleaseTemporary(id);
    }

    /// <summary>
    /// Sets AutoReactive to null, by which the context knows to make the set anew when the option
    /// returns.
    /// </summary>
    public void DestroyTcrAutogenResources()
    {
        Destroy(PrevPostAlpha);
        Destroy(PrevPreAlpha);
        Destroy(ref AutoComposition);
        Destroy(ref AutoReactive);
    }

    public void Destroy()
    {
        DestroyTcrAutogenResources();
        Destroy(LumaHistory);
        Destroy(InternalUpscaled);
        Destroy(LockStatus);
        Destroy(DilatedMotionVectors);
        Destroy(ref SceneLuminance);
        Destroy(ref AutoExposure);
        Destroy(ref DefaultReactive);
        Destroy(ref SpdAtomicCounter);
        Destroy(ref DefaultExposure);
        Destroy(ref MaximumBiasLut);
        Destroy(ref LanczosLut);
    }

    /// <summary>
    /// Textures that hold the small picture take its largest size, while lock, colour and luma
    /// history take the display size.
    /// </summary>
    void Create(in Fsr3.ContextDescription description, GraphicsFormat single, GraphicsFormat pair, GraphicsFormat counter)
    {
        var (inner, outer) = (description.MaxRenderSize, description.DisplaySize);
        // Samples the filter from 0 to 2, both ends included: entry 0 is at 0, entry 127 at 2 *
        // 127 / 127 = 2, with steps of about 0.016.
        LanczosLut = Table("FSR3_LanczosLutData", LanczosWidth, 1, single, [.. Enumerable.Range(0, LanczosWidth).Select(i => Fsr3.Lanczos2(2f * i / (LanczosWidth - 1)))]);
        // Halved, so the stored values lie between about 0.66 and 1. Whoever reads them has to
        // double them to get the bias back.
        MaximumBiasLut = Table("FSR3_MaximumUpsampleBias", MaximumBiasTextureWidth, MaximumBiasTextureHeight, single, Array.ConvertAll(MaximumBias, bias => bias / 2));
        DefaultExposure = Plain("FSR3_DefaultExposure", pair);
        // Stands in for either mask that the caller leaves out, the reactive one and the one for
        // transparency and composition.
        DefaultReactive = Plain("FSR3_DefaultReactivityMask", GraphicsFormat.R8_UNorm);
        SpdAtomicCounter = Make("FSR3_SpdAtomicCounter", new(1, 1), counter);
        // Two channels, as a reset writes a different value into each.
        AutoExposure = Make("FSR3_AutoExposure", new(1, 1), pair);
        // A window may be a single pixel.
        SceneLuminance = Make("FSR3_ExposureMips", new(Math.Max(inner.X / 2, 1), Math.Max(inner.Y / 2, 1)), GraphicsFormat.R16_SFloat, mips: true);
        MakePair(DilatedMotionVectors, "FSR3_InternalDilatedVelocity", inner, GraphicsFormat.R16G16_SFloat);
        MakePair(LockStatus, "FSR3_LockStatus", outer, GraphicsFormat.R16G16_SFloat);
        MakePair(InternalUpscaled, "FSR3_InternalUpscaled", outer, GraphicsFormat.R16G16B16A16_SFloat);
        MakePair(LumaHistory, "FSR3_LumaHistory", outer, GraphicsFormat.R8G8B8A8_UNorm);
    }

    static void Take(CommandList commandList, Vector2Int inner, Vector2Int outer, GraphicsFormat previousDepth, GraphicsFormat depth)
    {
        Take(UavReconstructedPrevNearestDepth, inner, previousDepth);
        Take(UavDilatedDepth, inner, depth);
        Take(UavLockInputLuma, inner, GraphicsFormat.R16_SFloat);
        Take(UavDilatedReactiveMasks, inner, GraphicsFormat.R8G8_UNorm);
        Take(UavPreparedInputColor, inner, GraphicsFormat.R16G16B16A16_SFloat);
        // The only temporary texture of display size, since locks are kept for pixels of the large
        // picture.
        Take(UavNewLocks, outer, GraphicsFormat.R8_UNorm);

        // Random write is needed because compute passes fill these textures.
        void Take(int id, Vector2Int size, GraphicsFormat format) =>
            commandList.GetTemporary(id, new() { Width = size.X, Height = size.Y, Format = format, RandomWrite = true, Samples = 1 }, FilterMode.Point);
    }

    static Texture2D Table(string name, int width, int height, GraphicsFormat format, float[] values)
    {
        // Clamped, so a lookup past the end gives the last entry instead of starting over at the
        // first.
        var texture = new Texture2D(width, height, format) { Name = name, Wrap = TextureWrap.Clamp };
        // Only R16_SFloat is converted. Every other format is given plain floats, so the caller
        // may pass just that one or R32_SFloat.
        if (format == GraphicsFormat.R16_SFloat)
            texture.SetPixels<Half>(Array.ConvertAll(values, value => (Half)value));
        else
            texture.SetPixels<float>(values);
        texture.Apply();
        return texture;
    }

    /// <summary>A texel of zeros.</summary>
    static Texture2D Plain(string name, GraphicsFormat format)
    {
        var texture = new Texture2D(1, 1, format) { Name = name };
        texture.Apply();
        return texture;
    }

    static RenderTexture Make(string name, Vector2Int size, GraphicsFormat format, bool mips = false)
    {
        var texture = new RenderTexture(new() { Width = size.X, Height = size.Y, Format = format, Mips = mips, RandomWrite = true, Samples = 1 }) { Name = name };
        texture.Create();
        return texture;
    }

    static void MakePair(RenderTexture?[] pair, string name, Vector2Int size, GraphicsFormat format)
    {
        // Names count from 1, indices from 0: LockStatus[0] is called FSR3_LockStatus1.
        for (var i = 0; i < pair.Length; i++)
            pair[i] = Make(name + (i + 1), size, format);
    }

    static void Destroy(RenderTexture?[] pair)
    {
        // The loop variable is a reference, so the null lands in the array. A plain copy would
        // leave destroyed textures in it.
        foreach (ref var texture in pair.AsSpan())
            Destroy(ref texture);
    }

    static void Destroy<T>(ref T? texture) where T : Texture
    {
        VeltObject.DestroyImmediate(texture);
        texture = null;
    }

    /// <summary>
    /// Builds a square table from one row of factors, as the bias falls along each axis in the same
    /// way.
    /// </summary>
    static float[] MakeMaximumBias()
    {
        // Weighs the extra loss where a pixel is off along both axes; it adds nothing while either
        // loss is 0.
        const float both = 2.787f;
        ReadOnlySpan<float> first = [2, 2, 2, 2, 2, 2, 2, 2, 2, 2, 2, 1.876f, 1.809f, 1.772f, 1.753f, 1.748f];
        var table = new float[MaximumBiasTextureWidth * MaximumBiasTextureHeight];
        for (var i = 0; i < table.Length; i++)
        {
            // The column comes from the remainder and the row from the quotient: entry 37 is
            // column 5, row 2. Each value is the loss against the full bias of 2.
            var (x, y) = (2 - first[i % MaximumBiasTextureWidth], 2 - first[i / MaximumBiasTextureWidth]);
            // Column 11 in row 0 gives 2 - 0.124 = 1.876, the factor itself. The last entry has
            // 0.252 twice: 2 - 0.504 - 2.787 * 0.0635 = about 1.319, the lowest.
            table[i] = 2 - x - y - both * x * y;
        }
        return table;
    }
}
