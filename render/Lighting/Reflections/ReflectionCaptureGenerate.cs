/*
 * Prepares the sky and the reflection captures for shaders by recording draws with one material.
 * Init comes first: it makes the material and, if there are captures, the texture arrays that
 * Update fills one capture at a time. BuildSP blurs the sky into a texture of the caller, and
 * BuildSH reduces it to seven rows of numbers that arrive after a readback. BuildSP and Update
 * share Blur, which reads whatever cubemap was last bound as source. Without the shader the
 * building methods return and do nothing.
 */
namespace Halvor.Rendering;

/// <summary>Makes what shaders read out of the pictures of a scene's sky and surroundings: blurred by roughness, by the time of day, and their brightness.</summary>
public sealed class ReflectionCaptureGenerate
{
    const int g_CaptureSize = 64, MostCaptures = 64, Faces = 6, Group = 8, Coefficients = 9;
    /// <summary>
    /// These numbers must match the order of the passes in the shader.
    /// </summary>
    const int BlendPass = 0, BlurPass = 1, BrightnessPass = 2, SkyPass = 3;
    /// <summary>
    /// Scale factors of the real spherical harmonics, whose first three bands have 1 + 3 + 5 = 9
    /// functions; k01, for instance, is 0.5 / sqrt(pi).
    /// </summary>
    const float k01 = 0.2820948f, k02 = 0.4886025f, k03 = 1.0925485f, k04 = 0.3153916f, k05 = 0.5462742f;
    const string LowerKeyword = "_ENABLE_LOWER_HEMISPHERE_COLOR", MaterialShader = "Farshore/Environment/example_sh";

    static readonly int current = Id("_GenLCurCubemap"), target = Id("_GenLTarCubemap"), crossTime = Id("_GenLCrossTime"), blendFace = Id("_GenLFace"), source = Id("_GenRCCubemap"), roughness = Id("_GenRCRoughness"),
        face = Id("_GenRCFace"), mips = Id("_GenRCNumMips"), mipIndex = Id("_GenRCMipIndex"), brightnessSource = Id("_GenABCubemapArray"), brightnessMips = Id("_GenABNumCaptureArrayMips"), brightnessIndex = Id("_GenABIndex"),
        blended = Id("_ReflectionLightinggCubemap"), cubemaps = Id("_ReflectionCubemaps"), captureCubemaps = Id("_ReflectionCaptureCubemaps"), averageBrightness = Id("_ReflectionCaptureAverageBrightness"),
        positions = Id("_ReflectionCapturePositionAndRadius"), properties = Id("_ReflectionCaptureProperties"), count = Id("_ReflectionCaptureCount"), lowerColor = Id("_LowerHemisphereColor"),
        skyLowerColor = Id("_SkyLightLowerHemisphereColor"), diffuseSource = Id("_DiffuseCubemap"), selectedFace = Id("_SelectedIndex"), diffuse = Id("_DiffuseIrradianceCubemap"), irradianceMap = Id("_IrradianceMap"),
        output = Id("_OutputCBuffer"), sampleSize = Id("_SampleSize");

    readonly Vector4[] m_PositionAndRadius = new Vector4[MostCaptures], m_Properties = new Vector4[MostCaptures];
    ZReflectionCaptureManager? m_Manager;
    /// <summary>
    /// The index of a capture here also selects its slices and its array entries. The textures are
    /// sized by the count at Init, so a longer list needs another Init.
    /// </summary>
    IReadOnlyList<ZReflectionCapture> captures = [];
    RenderTexture? m_ReflectionCubemaps, m_ReflectionCubemapAverageBrightness;
    Material? m_RenderMat;

    public static ReflectionCaptureGenerate Instance { get; } = new();

    public void Init(ZReflectionCaptureManager manager, IReadOnlyList<ZReflectionCapture> captures)
    {
        // Frees what an earlier Init made. It has to precede the assignment below, because Dispose
        // also empties captures.
        Dispose();
        (m_Manager, this.captures) = (manager, captures);
        if (Shader.Find(MaterialShader) is not { } shader)
        {
            ZDebug.LogError($"Nothing mirrors its surroundings: there is no shader {MaterialShader}.");
            return;
        }
        m_RenderMat = new Material(shader);
        // The material exists by now, so the sky can still be built without captures; Update stops
        // at the missing texture.
        if (captures.Count == 0)
            return;
        // Six slices for each capture, one per face: three captures take 18.
        m_ReflectionCubemaps = Make("captures", g_CaptureSize, captures.Count * Faces, GraphicsFormat.R16G16B16A16_SFloat, FilterMode.Trilinear);
        m_ReflectionCubemapAverageBrightness = Make("brightness", 1, captures.Count, GraphicsFormat.R16_SFloat, FilterMode.Point);
        UpdateReflectionCaptureInfos();
    }

    public void UpdateReflectionCaptureInfos()
    {
        if (m_ReflectionCubemaps is null)
            return;
        // A missing capture is skipped without closing the gap, so the others keep the index that
        // matches their slices.
        for (var i = 0; i < Math.Min(captures.Count, MostCaptures); i++)
            if (captures[i] is { } capture && capture)
            {
                var place = capture.Transform.Position;
                (m_PositionAndRadius[i], m_Properties[i]) = (new Vector4(place.X, place.Y, place.Z, capture.InfluenceRadius), new Vector4(capture.Brightness, i));
            }
        Shader.SetGlobalTexture(captureCubemaps, m_ReflectionCubemaps);
        Shader.SetGlobalTexture(averageBrightness, m_ReflectionCubemapAverageBrightness);
        Shader.SetGlobalVectors(positions, m_PositionAndRadius);
        Shader.SetGlobalVectors(properties, m_Properties);
        Shader.SetGlobalFloat(count, captures.Count);
    }

    /// <summary>The sky as rougher and rougher surfaces mirror it.</summary>
    public void BuildSP(CommandList cmd, RenderTexture skySpecularIrradianceMap)
    {
        // Checked before the material, so a missing texture throws even when there is no shader.
        ArgumentNullException.ThrowIfNull(skySpecularIrradianceMap);
        if (m_RenderMat is null)
            return;
        // On for the sky's blur alone; it is switched off again below so that later draws are
        // without it.
        cmd.SetKeyword(LowerKeyword, true);
        cmd.SetGlobalColor(lowerColor, m_Manager!.LowerColor);
        cmd.SetGlobalTexture(source, m_Manager.SkyLightCubemap);
        Blur(cmd, skySpecularIrradianceMap, 0);
        cmd.SetKeyword(LowerKeyword, false);
    }

    /// <summary>Measures the light that comes from the sky. It is known some frames later.</summary>
    public void BuildSH(CommandList cmd, ComputeShader? compute, Vector4[] skyIrradianceEnvironmentMap)
    {
        if (m_RenderMat is null || compute is null)
            return;
        var side = (int)m_Manager!.CubemapResolution;
        var groups = side / Group;
        // Nine sums for each group: a side of 128 gives 16 * 16 * 9 = 2304 entries. The buffer has
        // to outlive this method, as the readback still needs it.
        var sums = new ComputeBuffer(groups * groups * Coefficients, 4 * sizeof(float));
        cmd.GetTemporary(diffuse, Cube(side));
        cmd.SetGlobalColor(skyLowerColor, m_Manager.LowerColor);
        cmd.SetGlobalTexture(diffuseSource, m_Manager.SkyLightCubemap);
        // The sky is first drawn into a temporary cube of the chosen size, which the compute
        // shader then reads.
        for (var i = 0; i < Faces; i++)
        {
            cmd.SetRenderTarget(new RenderTargetId(new RenderTargetId(diffuse), 0, i), RenderTargetId.None);
            cmd.SetGlobalFloat(selectedFace, i);
            cmd.Blit(RenderTargetId.None, RenderTargetId.CurrentActive, m_RenderMat, SkyPass);
        }
        cmd.SetComputeTexture(compute, 0, irradianceMap, new RenderTargetId(diffuse));
        cmd.SetComputeBuffer(compute, 0, output, sums);
        cmd.SetComputeInts(compute, sampleSize, side, side);
        cmd.Dispatch(compute, 0, groups, groups, 1);
        cmd.ReleaseTemporary(diffuse);
        // The callback fills the caller's array later, so the caller must keep that array and give
        // it at least seven rows. After an error its old values stay.
        cmd.RequestReadback(sums, request =>
        {
            if (request.HasError)
                ZDebug.LogError("sh project with gpu error");
            else
                Sum(request.GetData<Vector4>(), skyIrradianceEnvironmentMap);
            // Reached after success and failure alike, so the buffer is freed either way.
            sums.Dispose();
        });
    }

    /// <summary>One capture as it is at the present hour.</summary>
    public void Update(CommandList cmd, int index)
    {
        // Covers a missing Init, an index past the end, a capture that is gone, and a custom one
        // with no baked hours to mix.
        if (m_RenderMat is null || m_ReflectionCubemaps is null || index >= captures.Count || captures[index] is not { } capture || !capture
            || capture is { CaptureType: EZReflectionCaptureType.Custom, BakeTime.Length: 0 })
            return;
        // Without a timer the hour is 0.
        var (from, to, share) = capture.At(ZReflectionCaptureManager.g_Timer?.GetCurrentTime() ?? 0);
        cmd.SetKeyword(LowerKeyword, false);
        cmd.GetTemporary(blended, Cube(g_CaptureSize));
        cmd.SetGlobalTexture(current, from);
        cmd.SetGlobalTexture(target, to);
        cmd.SetGlobalFloat(crossTime, share);
        // Mixes the two pictures by share, face by face, into the temporary cube that Blur then
        // reads.
        for (var i = 0; i < Faces; i++)
        {
            cmd.SetRenderTarget(new RenderTargetId(new RenderTargetId(blended), 0, i), RenderTargetId.None);
            cmd.SetGlobalFloat(blendFace, i);
            cmd.Blit(RenderTargetId.None, RenderTargetId.CurrentActive, m_RenderMat, BlendPass);
        }
        cmd.SetGlobalTexture(source, new RenderTargetId(blended));
        // Capture 2 fills slices 12 to 17.
        Blur(cmd, m_ReflectionCubemaps, index * Faces);
        // The brightness is drawn from the blurred levels, so this must follow Blur. Each capture
        // has one texel in a slice of its own.
        cmd.SetRenderTarget(new RenderTargetId(m_ReflectionCubemapAverageBrightness, 0, index), RenderTargetId.None);
        cmd.SetGlobalTexture(brightnessSource, m_ReflectionCubemaps);
        cmd.SetGlobalFloat(brightnessMips, m_ReflectionCubemaps.MipCount);
        cmd.SetGlobalFloat(brightnessIndex, index);
        cmd.Blit(RenderTargetId.None, RenderTargetId.CurrentActive, m_RenderMat, BrightnessPass);
        cmd.SetGlobalTexture(cubemaps, m_ReflectionCubemaps);
        cmd.ReleaseTemporary(blended);
    }

    /// <summary>
    /// May be called repeatedly, and Init may follow. A readback still under way holds its own
    /// buffer and is not touched.
    /// </summary>
    public void Dispose()
    {
        m_ReflectionCubemaps?.Release();
        m_ReflectionCubemapAverageBrightness?.Release();
        if (m_RenderMat is not null)
            VeltObject.Destroy(m_RenderMat);
        (m_ReflectionCubemaps, m_ReflectionCubemapAverageBrightness, m_RenderMat, captures) = (null, null, null, []);
    }

    /// <summary>Rows that give the light from a direction, for each colour: linear and even parts, then products, then the difference of squares.</summary>
    internal static void Sum(ReadOnlySpan<Vector4> groups, Span<Vector4> rows)
    {
        Span<Vector4> c = stackalloc Vector4[Coefficients];
        // Memory from stackalloc is not guaranteed to be zero, and the loop below adds to it.
        c.Clear();
        // Each group gives nine entries in a row, so entry 20 belongs to coefficient 2. With no
        // groups the sums stay zero.
        for (var i = 0; i < groups.Length; i++)
            c[i % Coefficients] += groups[i];
        // Red goes to rows 0 and 3, green to 1 and 4, blue to 2 and 5; row 6 holds the last
        // coefficient for the three together.
        for (var color = 0; color < 3; color++)
        {
            rows[color] = new Vector4(c[3][color] * k02, c[1][color] * k02, c[2][color] * k02, c[0][color] * k01);
            rows[3 + color] = new Vector4(c[4][color] * k03, c[5][color] * k03, c[6][color] * k04 * 3, c[7][color] * k03);
        }
        rows[6] = new Vector4(c[8].X * k05, c[8].Y * k05, c[8].Z * k05, 1);
    }

    /// <summary>Each level of the six faces for a rougher surface than the one before.</summary>
    void Blur(CommandList cmd, RenderTexture into, int firstSlice)
    {
        // The caller must have bound source beforehand, and the target needs at least two levels,
        // or the roughness below would be 0 / 0.
        cmd.SetGlobalFloat(mips, into.MipCount);
        for (var i = 0; i < Faces; i++)
        {
            cmd.SetGlobalFloat(face, i);
            for (var mip = 0; mip < into.MipCount; mip++)
            {
                cmd.SetRenderTarget(new RenderTargetId(into, mip, firstSlice + i), RenderTargetId.None);
                // Runs evenly from 0 at the full size to 1 at the smallest level: with seven
                // levels, level 3 gets 0.5.
                cmd.SetGlobalFloat(roughness, mip / (into.MipCount - 1f));
                cmd.SetGlobalFloat(mipIndex, mip);
                cmd.Blit(RenderTargetId.None, RenderTargetId.CurrentActive, m_RenderMat, BlurPass);
            }
        }
    }

    static RenderTextureDescriptor Cube(int side) => new() { Width = side, Height = side, Dimension = TextureDimension.Cube, Format = GraphicsFormat.R16G16B16A16_SFloat, Mips = true, AutoMips = true, Samples = 1 };

    static RenderTexture Make(string name, int side, int slices, GraphicsFormat format, FilterMode filter)
    {
        // Textures of one texel get no smaller levels. For the others nothing fills these levels
        // by itself, as Blur draws each one.
        var texture = new RenderTexture(new RenderTextureDescriptor { Width = side, Height = side, Slices = slices, Dimension = TextureDimension.Tex2DArray, Format = format, Mips = side > 1, Samples = 1 }) { Name = name, Filter = filter };
        texture.Create();
        return texture;
    }

    static int Id(string name) => Shader.PropertyId(name);
}
