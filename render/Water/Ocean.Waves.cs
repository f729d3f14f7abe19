/*
 * Computes the ocean's waves and colour ramp from its assets and publishes them as global shader
 * values. Init drives this: SetupWaves fills _waves, SetReflection picks the keyword, SendWaves
 * uploads the waves, and GenerateColorRamp paints a ramp where no shared one is set. Init runs
 * from OnEnable and Release from OnDisable; the buffer and the painted ramp belong to this object
 * between the two. Nothing here watches the assets, so changed waves reach the shaders only when
 * Init runs again.
 */
namespace Halvor.Rendering;

public sealed partial class Ocean
{
    /// <summary>
    /// MostWaves sizes the buffer and both halves of the plain array, so SetupWaves must not return
    /// more. Of the four ramp rows three are painted.
    /// </summary>
    const int MostWaves = 10, RampWidth = 128, RampRows = 4;
    const string CubeKeyword = "_REFLECTION_CUBEMAP", ProbeKeyword = "_REFLECTION_PROBES", PlanarKeyword = "_REFLECTION_PLANARREFLECTION", BufferKeyword = "USE_STRUCTURED_BUFFER";

    static readonly int FoamMap = Shader.PropertyId("_FoamMap"), SurfaceMap = Shader.PropertyId("_SurfaceMap"), WaveHeight = Shader.PropertyId("_WaveHeight"),
        MaxWaveHeight = Shader.PropertyId("_MaxWaveHeight"), MaxDepth = Shader.PropertyId("_MaxDepth"), WaveCount = Shader.PropertyId("_WaveCount"), CubemapTexture = Shader.PropertyId("_CubemapTexture"),
        WaveDataBuffer = Shader.PropertyId("_WaveDataBuffer"), WaveData = Shader.PropertyId("waveData"), AbsorptionScatteringRamp = Shader.PropertyId("_AbsorptionScatteringRamp");

    /// <summary>Sends waves as plain numbers also where shaders can read a buffer.</summary>
    [SerializeField] bool computeOverride;
    Wave[] _waves = [];
    ComputeBuffer? waveBuffer;
    Texture2D? _rampTexture;

    /// <summary>Tells shaders of the waves and colours.</summary>
    public void Init()
    {
        if (surfaceData is not { } surface)
            return;
        _waves = SetupWaves(surface);
        // _WaveHeight gets the level of the ocean itself, not the height of a wave.
        var water = Transform.Position.Y;
        Shader.SetGlobalTexture(FoamMap, resources?.defaultFoamMap);
        Shader.SetGlobalTexture(SurfaceMap, resources?.defaultSurfaceMap);
        Shader.SetGlobalFloat(WaveHeight, water);
        // This is the mean amplitude: waves of 1 and 2 give 1.5. Average throws on an empty
        // sequence, hence the 0.
        Shader.SetGlobalFloat(MaxWaveHeight, _waves.Length == 0 ? 0 : _waves.Average(wave => wave.amplitude));
        Shader.SetGlobalFloat(MaxDepth, surface._oceanMaxVisibility);
        SetReflection(settingsData?.refType ?? ReflectionType.PlanarReflection);
        SendWaves();
        Shader.SetGlobalTexture(AbsorptionScatteringRamp, resources?.defaultOceanRamp is { } ramp ? ramp : GenerateColorRamp());
    }

    /// <summary>The same seed always gives the same waves, and chance elsewhere goes on as if nothing had been.</summary>
    internal static Wave[] SetupWaves(OceanSurfaceData surface)
    {
        if (surface._customWaves)
            return [.. surface._waves.Take(MostWaves)];
        var (before, basic) = (EngineRandom.State, surface._basicWaveSettings);
        EngineRandom.InitState(surface.randomSeed);
        var waves = new Wave[Math.Clamp(basic.numWaves, 0, MostWaves)];
        for (var i = 0; i < waves.Length; i++)
        {
            // The order of the draws is part of the result: swapping two of them changes the waves
            // of every seed. With six waves, size runs from 0.5 to 5 / 6 + 0.5 = 1.33, so at an
            // amplitude of 1.5 the first wave is 0.6 to 0.9 high.
            float height = EngineRandom.Range(0.8f, 1.2f), turn = EngineRandom.Range(-90f, 90f), length = EngineRandom.Range(0.6f, 1.4f), size = (float)i / waves.Length + 0.5f;
            waves[i] = new Wave(basic.amplitude * size * height, basic.direction + turn, basic.wavelength * size * length, default, omnidirectional: false);
            // Wave i thus draws from seed + i alone. Another numWaves leaves the turns of the
            // waves that remain as they were and changes only their sizes, through i / Length.
            EngineRandom.InitState(surface.randomSeed + i + 1);
        }
        EngineRandom.State = before;
        return waves;
    }

    void SetReflection(ReflectionType type)
    {
        // Checked before any keyword is touched, so a bad value leaves the earlier reflection in
        // force.
        if (!Enum.IsDefined(type))
            throw new ArgumentOutOfRangeException(nameof(type), type, null);
        Switch(CubeKeyword, type == ReflectionType.Cubemap);
        Switch(ProbeKeyword, type == ReflectionType.ReflectionProbe);
        Switch(PlanarKeyword, type == ReflectionType.PlanarReflection);
        if (type == ReflectionType.Cubemap)
            Shader.SetGlobalTexture(CubemapTexture, settingsData?.cubemapRefType);
    }

    void SendWaves()
    {
        // The keyword must agree with the form that is sent, as it tells shaders where to read the
        // waves.
        var asBuffer = !computeOverride && GraphicsDevice.SupportsCompute;
        Switch(BufferKeyword, asBuffer);
        Shader.SetGlobalInt(WaveCount, _waves.Length);
        if (asBuffer)
        {
            // Made once with room for ten, so a later Init with more waves still fits. Entries
            // past _WaveCount may be left from an earlier upload.
            waveBuffer ??= new ComputeBuffer(MostWaves, System.Runtime.CompilerServices.Unsafe.SizeOf<Wave>());
            waveBuffer.SetData<Wave>(_waves);
            Shader.SetGlobalBuffer(WaveDataBuffer, waveBuffer);
        }
        else
            Shader.SetGlobalVectors(WaveData, GetWaveData(_waves));
    }

    /// <summary>First what all waves have, then the origins of all.</summary>
    internal static Vector4[] GetWaveData(ReadOnlySpan<Wave> waves)
    {
        var data = new Vector4[MostWaves * 2];
        for (var i = 0; i < waves.Length; i++)
        {
            // Wave 2 fills entries 2 and 12. The ring flag comes fourth here, though it is last in
            // the struct; unused entries stay zero.
            data[i] = new Vector4(waves[i].amplitude, waves[i].direction, waves[i].wavelength, waves[i].onmiDir);
            data[MostWaves + i] = new Vector4(waves[i].origin.X, waves[i].origin.Y);
        }
        return data;
    }

    /// <summary>
    /// Paints absorption, scattering and foam into rows 0 to 2, and repaints the same texture on
    /// later calls. Places run from 0 to 127 / 128, so the very end of a gradient is not sampled.
    /// Without surface data the loop does not start and all texels stay zero.
    /// </summary>
    public Texture2D GenerateColorRamp()
    {
        _rampTexture ??= new Texture2D(RampWidth, RampRows, TextureFormat.RGBA32, mips: false) { Name = "_AbsorptionRamp _ScatterRamp", Wrap = TextureWrap.Clamp };
        var colors = new Color32[RampWidth * RampRows];
        for (var x = 0; x < RampWidth && surfaceData is { } surface; x++)
        {
            var at = (float)x / RampWidth;
            colors[x] = surface._absorptionRamp.Evaluate(at);
            colors[RampWidth + x] = surface._scatterRamp.Evaluate(at);
            // Type 1 lets the curve choose where the picture is read: the default basicFoam is 0
            // at 0.25, so column 32 takes the picture's left edge.
            colors[2 * RampWidth + x] = surface._foamSettings.foamType switch
            {
                0 => resources?.defaultFoamRamp?.SampleBilinear(at, 0.5f) ?? default,
                1 => resources?.defaultFoamRamp?.SampleBilinear(surface._foamSettings.basicFoam.Evaluate(at), 0.5f) ?? default,
                2 => Color.Black,
                _ => default,
            };
        }
        _rampTexture.SetPixels<Color32>(colors);
        _rampTexture.Apply(updateMips: false);
        return _rampTexture;
    }

    /// <summary>
    /// Setting both to null lets the next Init create them again. Only the painted ramp is
    /// destroyed, not the shared asset.
    /// </summary>
    void Release()
    {
        waveBuffer?.Dispose();
        waveBuffer = null;
        if (_rampTexture is not null)
            Destroy(_rampTexture);
        _rampTexture = null;
    }

    static void Switch(string keyword, bool on)
    {
        if (on)
            Shader.EnableKeyword(keyword);
        else
            Shader.DisableKeyword(keyword);
    }
}
