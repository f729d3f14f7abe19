using Orvex.Core;
using Halvor.Rendering;

namespace Orvex.Utility.Quality;

public static partial class QualityGradeSetting
{
    static readonly (EPostEffectMask Effect, Type Pass)[] effectPasses =
    [
        (EPostEffectMask.EAo, typeof(ZHbaoRenderPass)), (EPostEffectMask.EVignette, typeof(ZVignetteRenderPass)), (EPostEffectMask.ELensflare, typeof(ZLensFlareRenderPass)),
        (EPostEffectMask.EFlicker, typeof(ZFlickerRenderPass)), (EPostEffectMask.EDiffusion, typeof(ZDiffusionPass)), (EPostEffectMask.ERim, typeof(ZCustomDepthPass)),
        (EPostEffectMask.EAirDistortion, typeof(ZDrawAfterTransparentPass)), (EPostEffectMask.EPostFog, typeof(ZPostFogPass)), (EPostEffectMask.ESSGI, typeof(ZCompositionAfterLightingPass)),
    ];

    /// <summary>For pictures that are drawn before there are settings.</summary>
    static readonly QualityShadow fullShadows = new()
    {
        characterEnableShadow = true, characterDistance = 20, characterMaxLod = (int)EModelLod.ELod1, playerShadow = EShadowType.ECustomShadowMap, roleShadow = EShadowType.ECustomShadowMap,
        npcShadow = EShadowType.ECustomShadowMap, bossShadow = EShadowType.ECustomShadowMap, monsterShadow = EShadowType.ECustomShadowMap,
    };

    internal static QualityCharDetail? CharDetailRecord => qualityCharDetails_?.GetGrade(curQualityData_.charDetailGrade);
    internal static QualityEffectDetail? EffectDetailRecord => qualityEffectDetails_?.GetGrade(curQualityData_.effectEffectGrade);
    internal static QualitySceneDetail? SceneDetailRecord => qualitySceneDetails_?.GetGrade(curQualityData_.sceneDetailGrade);

    // A change of one of these makes the grade the player's own.
    public static EShadowGrade ShadowGrade { get => curQualityData_.shadowGrade; set => Customize(ref curQualityData_.shadowGrade, value, applyShadowGrade); }
    public static EPostEffectGrade PostEffectGrade { get => curQualityData_.postEffectGrade; set => Customize(ref curQualityData_.postEffectGrade, value, ApplyPostEffectGrade); }
    public static ESceneDetailGrade SceneDetailGrade { get => curQualityData_.sceneDetailGrade; set => Customize(ref curQualityData_.sceneDetailGrade, value, applySceneDetailGrade); }
    public static ECharDetailGrade CharDetailGrade { get => curQualityData_.charDetailGrade; set => Customize(ref curQualityData_.charDetailGrade, value, applyCharDetailGrade); }
    public static EEffectDetailGrade EffectDetailGrade { get => curQualityData_.effectEffectGrade; set => Customize(ref curQualityData_.effectEffectGrade, value, applyEffectDetailGrade); }

    // The player's switches.
    public static bool EnableBloom { get => curQualityData_.enableBloom; set { if (Change(ref curQualityData_.enableBloom, value)) Applied(applySwitches); } }
    public static bool EnableMotionBlur { get => curQualityData_.enableMotionBlur; set { if (Change(ref curQualityData_.enableMotionBlur, value)) Applied(applySwitches); } }
    public static bool EnableOutline { get => curQualityData_.enableOutline; set { if (Change(ref curQualityData_.enableOutline, value)) Applied(applySwitches); } }
    public static bool EnableSsr { get => curQualityData_.enableSsr; set { if (Change(ref curQualityData_.enableSsr, value)) Applied(applySwitches); } }
    public static bool EnableVolumeFog { get => curQualityData_.enableVolumeFog; set { if (Change(ref curQualityData_.enableVolumeFog, value)) Applied(applySwitches); } }
    public static bool EnableLightScattering { get => curQualityData_.enableLightScattering; set { if (Change(ref curQualityData_.enableLightScattering, value)) Applied(applySwitches); } }
    public static float ApplySharpness { get => curQualityData_.sharpness; set { if (Change(ref curQualityData_.sharpness, value)) Applied(applySwitches); } }
    public static bool EnableAA { get => curQualityData_.enableAA; set { if (Change(ref curQualityData_.enableAA, value)) Applied(applySwitches); } }

    public static int NpcLimit => curQualityData_.npcLimit;
    public static int BulletLimit => curQualityData_.bulletLimit;
    public static int MaxParticleCount => EffectDetailRecord?.maxParticleCount ?? 0;

    public static int CharLimit
    {
        get => curQualityData_.charLimit;
        set
        {
            if (Change(ref curQualityData_.charLimit, value))
                Applied(() => QualityListeners.TellCharLimit(value));
        }
    }

    /// <summary>Lasts until the game ends.</summary>
    public static float LodBias
    {
        get => SceneDetailRecord?.lodBias ?? 1;
        set
        {
            if (SceneDetailRecord is not { } record || Mathf.Approximately(record.lodBias, value))
                return;
            record.lodBias = value;
            applyLodBias(value);
        }
    }

    public static bool IsSceneVisible
    {
        get => Find(typeof(ZDrawOpaquePass)) is { runtimeActive: true };
        set
        {
            foreach (var pass in (Type[])[typeof(ZVegetationDrawPass), typeof(ZTerrainGpuDrawPass), typeof(ZDrawOpaquePass), typeof(ZDrawTransparentPass), typeof(ZDrawDepthOnlyPass), typeof(ZPostFogPass), typeof(ZOceanRenderPass),
                typeof(ZSkyBoxPass), typeof(ZVolumeFogPass), typeof(ZFurPass), typeof(ZVolumetricShadowRenderPass), typeof(ZLightScatteringRenderPass), typeof(ZSSRPass)])
                Switch(pass, value);
        }
    }

    public static bool IsCharVisible
    {
        get => Find(typeof(ZDrawCharacterPass)) is { runtimeActive: true };
        set
        {
            foreach (var pass in (Type[])[typeof(ZDrawCharacterPass), typeof(ZOutlinePass), typeof(ZRimPass), typeof(ZSobelOutlineFinalPass), typeof(ZWeaponPass), typeof(ShadowCharacterPass)])
                Switch(pass, value);
        }
    }

    /// <summary>How a model casts its shadow.</summary>
    /// <param name="isImportant">The player, what the player rides, and great monsters.</param>
    /// <param name="distanceCamera">Squared.</param>
    public static EShadowType GetShadowLevel(bool isImportant, EModelType ent, EModelLod lod, float distanceCamera)
    {
        if (lod == EModelLod.ELod3)
            return EShadowType.EPlane;
        var record = qualityShadows_ is null ? fullShadows : qualityShadows_.GetGrade(curQualityData_.shadowGrade);
        if (lod == EModelLod.ECulling || record is not { disabled: false })
            return EShadowType.ENone;
        // Without a map of their own they fall into that of the land.
        if (!record.characterEnableShadow && !record.csmEnableShadow)
            return EShadowType.EPlane;
        var type = ent switch
        {
            EModelType.ENpc or EModelType.EWpNpc => record.npcShadow,
            EModelType.EGeneric => isImportant ? record.bossShadow : record.monsterShadow,
            EModelType.EHuman => isImportant ? record.playerShadow : record.roleShadow,
            _ => EShadowType.EPlane,
        };
        if (type != EShadowType.ECustomShadowMap || lod == EModelLod.EUi)
            return type;
        return (int)lod <= record.characterMaxLod && distanceCamera <= record.characterDistance * record.characterDistance ? type : EShadowType.EPlane;
    }

    /// <summary>How wide the player treads the grass down.</summary>
    public static void SetGrassPlayerBuild(int build)
    {
        if (GrassOffsetRenderPass.IsRuntimeActive)
            GrassOffsetRenderPass.Instance!.CurrentBuild = build;
    }

    public static bool CheckPosEffectOpen(EPostEffectMask mask) => qualityPostEffects_?.GetGrade(curQualityData_.postEffectGrade).IsPassActive(mask) ?? false;

    public static void applyLodBias(float v) =>
        (GlobalParameters.LodBias, GlobalParameters.LodBiasSqr, GlobalParameters.ProtectedLodBiasSqr) = (v, v * v, (0.3f * v + 0.7f) * (0.3f * v + 0.7f));

    static void applyShadowGrade(EShadowGrade g)
    {
        if (qualityShadows_?.GetGrade(g) is not { } record)
            return;
        Switch(typeof(ZShadowCastPass), !record.disabled && record.csmEnableShadow);
        Switch(typeof(ShadowASMPass), !record.disabled && record.asmEnableShadow);
        if (!record.disabled && Find(typeof(ZShadowCastPass)) is ZShadowCastPass { runtimeActive: true } pass)
        {
            var settings = pass.shadowSettings;
            (settings.supportsSoftShadows, settings.shadowDistance, settings.cascadesCount, settings.shadowmapResolution) =
                (record.supportSoftShadow, record.cascadeDistance, record.cascadeCount, (int)record.cascadeResolution);
            (settings.useDiffFrameUpdate, settings.maxUpdateCount) = (record.cascadeUseDiffFrameUpdate, record.cascadesMaxUpdateCount);
            settings.cascadesUpdateConfig = [record.cascadesUpdateConfig01, record.cascadesUpdateConfig02, record.cascadesUpdateConfig03];
            pass.isSettingsDirty = true;
        }
        if (!record.disabled && Find(typeof(ShadowASMPass)) is ShadowASMPass { runtimeActive: true } far)
        {
            var settings = far.ASMSetting;
            settings.ASMEffect = record.asmEnableParallax ? EASMEffect.MRF_PARLLAX : record.asmEnableMRF ? EASMEffect.MRF : EASMEffect.None;
            (settings.ASMAtlasSlice, settings.ASMTileSize, settings.ASMMaxRefinement) = (record.asmShadowSliceCount, record.asmTileSize, record.asmMaxRefinement);
            (settings.ASMLargestTileWorldSize, settings.ASMDistanceMax) = (record.asmLargestTileDistance, record.asmDistance);
            far.ForceUpdate = true;
        }
        Switch(typeof(ShadowAdditionalPass), record is { disabled: false, additionalShadow: true });
        Switch(typeof(ZShadowOffsetPass), record is { disabled: false, characterEnableShadow: true });
        Switch(typeof(ShadowCharacterPass), record is { disabled: false, characterEnableShadow: true });
        if (Find(typeof(ShadowCharacterPass)) is ShadowCharacterPass { runtimeActive: true } characters)
            (characters.Resolution, characters.MaxDistance, characters.MaxLod) = ((ShadowMapCharacterResolution)(int)record.characterResolution, record.characterDistance, record.characterMaxLod);
        QualityListeners.TellModelsChanged();
    }

    static void ApplyPostEffectGrade(EPostEffectGrade g)
    {
        if (qualityPostEffects_?.GetGrade(g) is not { } record)
            return;
        foreach (var (effect, pass) in effectPasses)
            Switch(pass, record.IsPassActive(effect));
    }

    static void applySceneDetailGrade(ESceneDetailGrade g)
    {
        if (qualitySceneDetails_?.GetGrade(g) is { } record)
        {
            Switch(typeof(MultiLightPass), record.lightQuality != EMultiLightQuality.ENone);
            MultiLightPass.UseClusterLightCulling = record.lightQuality == EMultiLightQuality.ECluster;
            MultiLightPass.UseGridLow = record.shaderQuality == EShaderQuality.ELow;
            var isBetter = record.shaderQuality != EShaderQuality.ELow;
            Switch(typeof(VolumeLightRenderingPass), isBetter);
            Switch(typeof(VolumeLightShadowPass), isBetter);
            Switch(typeof(GrassOffsetRenderPass), isBetter);
            SwitchMotion();
            // Where the processor draws, looking for what is hidden takes longer than drawing it.
            Switch(typeof(ZHizMapPass), isBetter);
            Switch(typeof(ZHizCullPass), isBetter);
            Switch(typeof(ZVegetationCullPass), isBetter);
            Switch(typeof(ZWaterSsprRenderPass), isBetter);
            foreach (var pass in (Type[])[typeof(TerrainVTPass), typeof(ZTerrainGpuComputePass), typeof(ZTerrainGpuDrawPass)])
                Switch(pass, record.terrainGpu);
            if (Find(typeof(TerrainVTPass)) is TerrainVTPass { runtimeActive: true } ground)
                (ground.VTCenterSize, ground.ColorRTResolution) = (record.terrainVTCenterSize, 256 << (int)record.terrainVTColorSize);
            SetKeyword("_QUALITY_LOW", record.shaderQuality == EShaderQuality.ELow);
            SetKeyword("_CLOUD_SHADOWS", record.shaderQuality != EShaderQuality.ELow);
            SetKeyword("_QUALITY_MIDDLE", record.shaderQuality == EShaderQuality.EMiddle);
            applyLodBias(record.lodBias);
            ZVegetationMgr.Instance.ResetDrawers((int)record.VegetationBlocks);
            ZVegetationMgr.Instance.SetMeshQuality(record.indirectVegetationLod);
            QualityListeners.Tell(record);
        }
        var seen = curGrade_ == EQualityGrade.ECustom ? (EQualityGrade)(int)g : curGrade_;
        GlobalParameters.SceneHighestQuality = seen == EQualityGrade.EVeryHigh;
        GlobalParameters.SceneLowQuality = seen < EQualityGrade.EHigh;
        GlobalParameters.SceneLowQualityDirty = true;

        static void SetKeyword(string keyword, bool on)
        {
            if (on)
                Shader.EnableKeyword(keyword);
            else
                Shader.DisableKeyword(keyword);
        }
    }

    static void applyCharDetailGrade(ECharDetailGrade g)
    {
        if (qualityCharDetails_?.GetGrade(g) is not { } record)
            return;
        QualityListeners.Tell(record);
        Switch(typeof(ZRimPass), currentPlatform_ != EQualityPlatform.Standalone && g >= ECharDetailGrade.EHigh);
        QualityListeners.TellModelsChanged();
    }

    static void applyEffectDetailGrade(EEffectDetailGrade g)
    {
        if (qualityEffectDetails_?.GetGrade(g) is { } record)
            QualityListeners.Tell(record);
    }

    static void applySwitches()
    {
        Switch(typeof(ZBloomRenderPass), curQualityData_.enableBloom);
        // What glows is brighter than a plain picture can hold.
        if (RenderPipelineAsset.Current is ZRenderPipelineAsset asset)
            asset.supportsHDR = curQualityData_.enableBloom;
        Switch(typeof(ZTaaRenderPass), curQualityData_.enableAA);
        Switch(typeof(ZMotionBlurRenderPass), curQualityData_.enableMotionBlur);
        Switch(typeof(ZRadialBlurPass), curQualityData_.enableMotionBlur);
        // Filters that look at one frame only don't enlarge the picture on OpenGL, but it is sharpened.
        Switch(typeof(ZFSR3RenderPass), GathersFrames);
        SwitchMotion();
        Switch(typeof(ZRCASRenderPass), !GathersFrames && curQualityData_.enableUpScale != EUpScaleGrade.ENone);
        (Find(typeof(ZRCASRenderPass)) as ZRCASRenderPass)?.Sharpness = curQualityData_.sharpness;
        (Find(typeof(ZFSR3RenderPass)) as ZFSR3RenderPass)?.sharpness = curQualityData_.sharpness;
        Switch(typeof(ZOutlinePass), curQualityData_.enableOutline);
        Switch(typeof(ZSobelOutlineFinalPass), curQualityData_.enableOutline);
        Switch(typeof(ZPlanarReflectionsRenderPass), curQualityData_.enableSsr);
        Switch(typeof(ZVolumeFogPass), curQualityData_.enableVolumeFog);
        // They need what everything is made of, so the sun's light comes for all at once.
        Switch(typeof(ZVolumetricShadowRenderPass), curQualityData_.enableLightScattering);
        Switch(typeof(ZLightScatteringRenderPass), curQualityData_.enableLightScattering);
        Switch(typeof(ZSSRPass), curQualityData_ is { enableLightScattering: true, enableSsr: true });
        Switch(typeof(ZGBufferPass), curQualityData_.enableLightScattering);
        Switch(typeof(ZDeferredLightingPass), curQualityData_.enableLightScattering);
        if (Find(typeof(ZUberRenderPass)) is ZUberRenderPass finish)
            finish.EnableFxaa = curQualityData_.enableAA;
    }

    /// <summary>The picture is made larger with what other frames have seen.</summary>
    static bool GathersFrames => curQualityData_.enableUpScale >= EUpScaleGrade.EDLSS;

    static void SwitchMotion() => Switch(typeof(ZMotionVectorPass), GathersFrames || SceneDetailRecord is { shaderQuality: EShaderQuality.EHigh });

    static void Customize<T>(ref T present, T value, Action<T> apply) where T : struct
    {
        if (!Change(ref present, value))
            return;
        curGrade_ = EQualityGrade.ECustom;
        Applied(() => apply(value));
    }

    static ZScriptableRendererPass? Find(Type type)
    {
        if (RenderPipelineAsset.Current is ZRenderPipelineAsset { scriptableRenderer: { } renderer })
            foreach (var pass in renderer.RendererPasses)
                if (pass.GetType() == type)
                    return pass;
        return null;
    }

    // By its place in the renderer: a pass that has not drawn yet is switched too.
    static void Switch(Type type, bool on) => Find(type)?.runtimeActive = on;
}
