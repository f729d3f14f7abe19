/*
 * Copies settings into global shader values, one method for each group. The light methods are
 * handed their settings, while those for fog, effects, outlines and tables read the ones that the
 * pass holds. Nothing here watches for changes: whoever alters a setting has to call its method
 * again. Several settings often share one vector, where the shader tells them apart only by
 * position, so their order must not change. Ids holds the shader names for all of them.
 */
using Orvex.Core;

namespace Halvor.Rendering;

public sealed partial class ZGlobalParamsPass
{
    /// <summary>
    /// Kept between calls, so that no array is made for each update, and of fixed length, so that
    /// the shaders get 16 entries whatever the settings hold.
    /// </summary>
    readonly Vector4[] m_terrainFarColors = new Vector4[16];

    /// <summary>
    /// Does not send everything in the settings: water, rim light and the smallest mobile
    /// environment colour have their own methods.
    /// </summary>
    public void UpdateLightParams(ZGlobalLightParamsSettings s)
    {
        Shader.SetGlobalFloat(Ids.MatExposure, s.exposure);
        UpdatePlantShadowColor(s);
        Shader.SetGlobalVector(Ids.ShadowColor, s.shadowColor);
        Shader.SetGlobalVector(Ids.EnvShadowColor, s.envShadowColor);
        Shader.SetGlobalVector(Ids.MetalOverride, s.metaSpecularOverrideParams);
        Shader.SetGlobalVector(Ids.PlainOverride, s.noMetaSpecularOverrideParams);
        Shader.SetGlobalVector(Ids.MetalMirror, s.metaIBMSpecularParams);
        Shader.SetGlobalVector(Ids.MetalMirrorColor, s.metaIBMSpecularMultiParams);
        // With the default settings this begins with 200, 100 and 0.3: start, end, strength.
        Shader.SetGlobalVector(Ids.EmissionCross, new Vector4(s.emissionStartCross, s.emissionEndCross, s.targetEmissionStrength));
        Shader.SetGlobalVector(Ids.CustomPbr, new Vector4(s.skyColorOverride, s.specularOverride, s.overrideThreshold));
        // Bounded by both lengths. With 10 colours, entries 10 to 15 keep what an earlier call
        // left, or zero; with 20, the last four are dropped. The array itself must not be null.
        for (var i = 0; i < m_terrainFarColors.Length && i < s.terrainFarColors.Length; i++)
            m_terrainFarColors[i] = s.terrainFarColors[i];
        Shader.SetGlobalVectors(Ids.TerrainFarColors, m_terrainFarColors);
    }

    /// <summary>
    /// Sends the environment's rim colour too. UpdateLightParams calls this, so a separate call is
    /// needed only when nothing but these two colours has changed.
    /// </summary>
    public void UpdatePlantShadowColor(ZGlobalLightParamsSettings s)
    {
        Shader.SetGlobalVector(Ids.PlantShadowColor, s.plantShadowColor);
        Shader.SetGlobalVector(Ids.WeatherRimColor, s.envRimColor);
    }

    /// <summary>
    /// Besides the highlights of water and ocean, this sends the colours of fog cards and foam.
    /// </summary>
    public void UpdateWaterSpecularAttenuation(ZGlobalLightParamsSettings s)
    {
        Shader.SetGlobalFloat(Ids.WaterSpecular, s.waterSpecularAttenuation);
        Shader.SetGlobalFloat(Ids.OceanSpecular, s.oceanSpecularAttenuation);
        Shader.SetGlobalFloat(Ids.OceanGloss, s.oceanSpecularGlossness);
        Shader.SetGlobalVector(Ids.FogCards, s.quadPC_FogColor);
        Shader.SetGlobalVector(Ids.Foam, s.quadPC_oceanFoamColor);
    }

    /// <summary>Each value that no volume has comes from the settings.</summary>
    public void UpdateGlobalRimParams(ZGlobalLightParamsSettings s)
    {
        // In low quality nothing is sent, so the shaders keep the values from the last call that
        // got past this line.
        if (GlobalParameters.SceneLowQuality)
            return;
        var rim = FetchVolume<ZEnvRimVolume>();
        Shader.SetGlobalFloat(Ids.RimGround, Value(rim.RL_GroundAttenuation, s.RL_GroundAttenuation));
        Shader.SetGlobalFloat(Ids.RimThreshold, Value(rim.RL_Threshold, s.RL_Threshold));
        Shader.SetGlobalFloat(Ids.RimIntensity, Value(rim.RL_Intensity, s.RL_Intensity));
        Shader.SetGlobalFloat(Ids.RimReflect, Value(rim.RL_BaseReflectFraction, s.RL_BaseReflectFraction));
        Shader.SetGlobalFloat(Ids.RimBacklight, Value(rim.RL_BacklightAttenuation, s.RL_BacklightAttenuation));
        Shader.SetGlobalFloat(Ids.RimZenith, Value(rim.RL_ZenithAttenuation, s.RL_ZenithAttenuation));
        Shader.SetGlobalFloat(Ids.RimExponent, Value(rim.RL_Exponent, s.RL_Exponent));
        Shader.SetGlobalVector(Ids.RimColor, Value(rim.RL_LightColor, s.RL_LightColor));

        // The override mark decides, not the value. An intensity overridden with 0 is sent as 0
        // even if the settings say 0.8; without the mark, the volume's default of 1 is ignored and
        // 0.8 is sent.
        static T Value<T>(VolumeParameter<T> own, T other) => own.Overridden ? own.Value : other;
    }

    public void UpdateMobileParams(ZGlobalLightParamsSettings s) => Shader.SetGlobalVector(Ids.MinEnvColor, s.minMobileEnvColor);

    public void UpdateFogParams()
    {
        Shader.SetGlobalVector(Ids.Fog1, m_FogSettings.exponentialFogParameters);
        Shader.SetGlobalVector(Ids.Fog2, m_FogSettings.exponentialFogParameters2);
        Shader.SetGlobalVector(Ids.Fog3, m_FogSettings.exponentialFogParameters3);
        Shader.SetGlobalVector(Ids.FogColor, m_FogSettings.exponentialFogColorParameter);
        Shader.SetGlobalVector(Ids.FogGlow, m_FogSettings.directionalInscatteringColor);
        Shader.SetGlobalVector(Ids.Mie, m_FogSettings.mieScatteringColor);
    }

    public void UpdateEffectParams()
    {
        Shader.SetGlobalTexture(Ids.EffectNoise, m_AreaEffectSettings.noiseTex);
        // The defaults give 0.1, 0.3, 1, 1; the last two are constants, not settings.
        Shader.SetGlobalVector(Ids.ClipArea, new Vector4(m_AreaEffectSettings.effectAreaNear, m_AreaEffectSettings.effectAreaSmooth, 1, 1));
    }

    public void UpdateOutlineParams()
    {
        Shader.SetGlobalTexture(Ids.CreatureNoise, m_CreatureSettings.CreatureNoiseTexture);
        Shader.SetGlobalFloat(Ids.OutlineWidth, m_CreatureSettings.OutlineWidth);
        // The order is body, face, hair.
        Shader.SetGlobalVector(Ids.OutlineColorLerp, new Vector4(m_CreatureSettings.OutlineColorLerp_Body, m_CreatureSettings.OutlineColorLerp_Face, m_CreatureSettings.OutlineColorLerp_Hair));
    }

    public void UpdateCloudShadowParams() => UpdateCloudShadowParams(m_CloudShadowSettings);

    /// <summary>
    /// Needs no instance, so that other code in the assembly can send cloud settings that are not
    /// the pass's own.
    /// </summary>
    internal static void UpdateCloudShadowParams(ZGlobalCloudShadowSettings s)
    {
        // The switch is a number that shaders read, not a keyword. Everything below is sent even
        // when it is 0.
        Shader.SetGlobalFloat(Ids.CloudShadows, s.enableCloudShadow ? 1 : 0);
        Shader.SetGlobalTexture(Ids.CloudShadowsTex, s.cloudShadowTex);
        Shader.SetGlobalVector(Ids.CloudShadow1, new Vector4(s.speedX, s.speedY, s.scale, s.intensity));
        // The first place is always 0, so contrast comes second and the value for the underside
        // third: 0, 7, 0.2 by default.
        Shader.SetGlobalVector(Ids.CloudShadow2, new Vector4(0, s.cloudContrast, s.cloudBottomUp));
        Shader.SetGlobalVector(Ids.CloudFade, new Vector4(s.blendContrast, s.blendDistance));
        // Speed, scale, strength, as in the first vector: the defaults give -1, -1, 20, 0.01 here
        // and 1, 1, 200, 10 there.
        Shader.SetGlobalVector(Ids.CloudNoise, new Vector4(s.noiseSpeedX, s.noiseSpeedY, s.noiseScale, s.noiseStrength));
    }

    public void UpdateLutParams()
    {
        // Switched off at each update, so that a test left on does not stay in force once the
        // tables are sent.
        Shader.DisableKeyword(TintTestKeyword);
        Shader.SetGlobalTexture(Ids.OutfitLut, m_LutSettings.lutOutfitAndSkin);
        Shader.SetGlobalTexture(Ids.HairLut, m_LutSettings.lutHair);
        Shader.SetGlobalTexture(Ids.MonsterLut, m_LutSettings.lutMonster);
        // The size of one texel, then the height less one. For the default 512 by 16 that is about
        // 0.00195, 0.0625 and 15. Neither side may be 0: the division would not throw but send
        // infinity.
        Shader.SetGlobalVector(Ids.LutScale, new Vector4(1 / m_LutSettings.lutSize.X, 1 / m_LutSettings.lutSize.Y, m_LutSettings.lutSize.Y - 1));
    }

    public void UpdateDefaultReflectionProbe()
    {
        // Without a probe of its own the pass sends the default cubemap, so the shaders have one
        // to read in either case.
        Shader.SetGlobalTexture(Ids.ReflectionProbe, m_GlobalReflectionProbe ?? Cubemap.Default);
        // The same decoding values go with either cubemap, so a probe set here is read as if it
        // were encoded like the default one.
        Shader.SetGlobalVector(Ids.ReflectionDecode, Cubemap.DefaultDecode);
    }

    /// <summary>
    /// Looks each name up once, when the class is first used, instead of at every update. The
    /// strings have to match the shaders exactly, for a misspelt one still gets an id and merely
    /// has no effect. Some fields are named quite unlike their strings: EffectNoise is
    /// _CHDissolutionNoise, while CreatureNoise is _DissolutionNoise.
    /// </summary>
    static class Ids
    {
        public static readonly int AdditionLightMax = Id("_AdditionLightMax"), VolumeShadows = Id("_VolumeAdditionalLightsWorldToShadows"), DitherNoise = Id("_UE_MF_DitherNoise64x64"),
            TerrainBaseHeight = Id("g_TerrainBaseHeight"), NormalReconstruction = Id("_NormalReconstructionMatrix"), CameraFov = Id("_CameraFOV"), FreeWay = Id("_FreeWay"), EffectSpeed = Id("_EffectTimeSpeed"),
            Dithering1 = Id("_Dithering_Params1"), Dithering2 = Id("_Dithering_Params2"), DitheringTex = Id("_DitheringTex"), MatExposure = Id("_MatExposure"),
            PlantShadowColor = Id("_PlantShadowColor"), WeatherRimColor = Id("_WeatherRimColor"), ShadowColor = Id("_MainLightShadowColor"), EnvShadowColor = Id("_EnvShadowColor"),
            MetalOverride = Id("_MetaSpecularOverrideParams"), PlainOverride = Id("_NoMetaSpecularOverrideParams"), MetalMirror = Id("_MetaIBMSpecularParams"),
            MetalMirrorColor = Id("_MetaEnvSpecularMultiParams"), EmissionCross = Id("_EmissionCrossData"), CustomPbr = Id("_CustomPBRParams"), TerrainFarColors = Id("_TerrainFarColors"),
            WaterSpecular = Id("_WaterSpecularAttenuation"), OceanSpecular = Id("_OceanSpecularAttenuation"), OceanGloss = Id("_OceanSpecularGlossness"),
            FogCards = Id("_QuadPC_FogColor"), Foam = Id("_QuadPC_OceanFoamColor"), RimGround = Id("_RL_GroundAttenuation"), RimThreshold = Id("_RL_Threshold"),
            RimIntensity = Id("_RL_Intensity"), RimReflect = Id("_RL_BaseReflectFraction"), RimBacklight = Id("_RL_BacklightAttenuation"), RimZenith = Id("_RL_ZenithAttenuation"),
            RimExponent = Id("_RL_Exponent"), RimColor = Id("_RL_LightColor"), MinEnvColor = Id("_MobileMinEnvColor"), Fog1 = Id("ExponentialFogParameters"),
            Fog2 = Id("ExponentialFogParameters2"), Fog3 = Id("ExponentialFogParameters3"), FogColor = Id("ExponentialFogColorParameter"), FogGlow = Id("DirectionalInscatteringColor"),
            Mie = Id("MieScatteringColor"), EffectNoise = Id("_CHDissolutionNoise"), ClipArea = Id("_ClipAreaParms"), CreatureNoise = Id("_DissolutionNoise"),
            OutlineWidth = Id("_OutlineWidth"), OutlineColorLerp = Id("_OutlineColorLerp"), CloudShadows = Id("_CLOUDSHADOWS_ENABLED"), CloudShadowsTex = Id("_CloudShadowsTex"),
            CloudShadow1 = Id("_CloudShadowParameter1"), CloudShadow2 = Id("_CloudShadowParameter2"), CloudFade = Id("_CloudFadeFactor1"), CloudNoise = Id("_CloudShadowNoiseParameter"),
            OutfitLut = Id("_OutfitAndSkinLut"), HairLut = Id("_HairLUT"), MonsterLut = Id("_MonsterLUT"), LutScale = Id("LUTScaleOffset"), ReflectionProbe = Id("_GlossyEnvironmentCubeMap"), ReflectionDecode = Id("_GlossyEnvironmentCubeMap_HDR");

        static int Id(string name) => Shader.PropertyId(name);
    }
}
