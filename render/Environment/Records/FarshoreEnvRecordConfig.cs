namespace Halvor.Rendering;

/// <summary>One weather of a scene: a whole state of its environment and how the scene turns to it.</summary>
public sealed class FarshoreEnvRecordConfig : FarshoreEnvConfig
{
    /// <summary>Light, sky and fog of the scene give way to its own. Else only rain and what comes again and again count.</summary>
    public bool isWhole;
    public float ColorGradingGreyScale, Latitude, Longitude, LightingTime;
    /// <summary>Seconds that it takes to come.</summary>
    public float CrossTime;
    /// <summary>Lamps that shine while it is shown; -1 for none.</summary>
    public int lightGroupIndex = -1;
    public float lutCrossTime;
    public Texture? lut, lutPc;

    public float CloudSOpacity, CloudZOpacity, CloudHOpacity, RingOpacity;
    public bool enableSkyOverrideKey;
    public Texture? skyOverrideTexture01, skyOverrideTexture02;
    public Color skyOverrideColor1 = Color.White, skyOverrideColor2 = Color.White;
    public float skyOverrideCross, skyOverrideDensity;
    public bool enableRollSpeedLerp;
    public float skyOverrideRollSpeed = 0.1f;
    public Color Atmosphere_Color_Mult, Atmosphere_Color_Lerp;
    public float WindSpeed_CloudZ, CloudS_ShiftU, CloudS_ShiftU_AnimetionSpeed, Clouds_Brightness_SunSide;

    public bool EnableLoopData;
    public ExtLoopWeatherData? LoopData;

    public bool EnableRimData;
    public float RL_Threshold, RL_Intensity, RL_BaseReflectFraction, RL_GroundAttenuation, RL_BacklightAttenuation, RL_ZenithAttenuation, RL_Exponent;
    public Color RL_LightColor;

    // A line across the sky.
    public Texture? LineBaseTex, LineSubTex, LineNoiseTex;
    public Color LineColor, LineRimColor, LineSubColor;
    public Vector4 LinePointParams, LineNoiseSpeed;
    public float LineRollSpeed, LineDistanceScale, LineHorizontalOffset, LineDistanceOffset, LineContrast, LineIntensity, LineCrossStart, LineCrossRange,
        LineSubRollSpeed, LineNoiseScale, LineNoiseIntensity;
    public bool UseSkyCrack, UseSkyCrackWsUv;

    public Texture? GetRecordLut() => ZScriptableRenderer.currentPlatform == ZRenderPassPlatform.Standalone ? lutPc : lut;

    public void SetRecordLut(Texture? texture)
    {
        if (ZScriptableRenderer.currentPlatform == ZRenderPassPlatform.Standalone)
            lutPc = texture;
        else
            lut = texture;
    }
}
