/*
 * Turns grades and switches into running or resting passes, numbers inside those passes, shader
 * keywords and global parameters. An apply method takes the record of its grade, lets Switch set
 * runtimeActive on the pass that Find returns, then fills in the settings of passes that are
 * active and tells the listeners. Passes that hang on several settings are decided in SwitchGlow,
 * SwitchSurfaces, SwitchInk and SwitchMotion, each called from two apply methods, so that a change
 * on either side counts. These four read stored state, so curQualityData_ and curGrade_ must hold
 * the new values before an apply method runs.
 */
using Orvex.Core;
using Halvor.Rendering;

namespace Orvex.Utility.Quality;

// What a grade means for the render pipeline.
public static partial class QualityGradeSetting
{
    /// <summary>
    /// One effect may need several passes, as EAo and ESSGI do. A pass should stand here only once:
    /// the list is walked in order, so a second entry would overrule the first.
    /// </summary>
    static readonly (EPostEffectMask Effect, Type Pass)[] effectPasses =
    [
        (EPostEffectMask.EAo, typeof(ZHbaoRenderPass)), (EPostEffectMask.EAo, typeof(ZSsaoPass)), (EPostEffectMask.ESnn, typeof(ZSnnRenderPass)), (EPostEffectMask.EVignette, typeof(ZVignetteRenderPass)), (EPostEffectMask.ELensflare, typeof(ZLensFlareRenderPass)),
        (EPostEffectMask.EFlicker, typeof(ZFlickerRenderPass)), (EPostEffectMask.EDiffusion, typeof(ZDiffusionPass)), (EPostEffectMask.ERim, typeof(ZCustomDepthPass)),
        (EPostEffectMask.EAirDistortion, typeof(ZDrawAfterTransparentPass)), (EPostEffectMask.EPostFog, typeof(ZPostFogPass)), (EPostEffectMask.ESSGI, typeof(ZCompositionAfterLightingPass)),
        (EPostEffectMask.ESSGI, typeof(ZScreenSpaceGlobalIlluminationPass)),
    ];

    /// <summary>Told once each.</summary>
    static readonly HashSet<Type> missingPasses = [];

    static void applyShadowGrade(EShadowGrade g)
    {
        // Without a table or record the passes stay as they were.
        if (qualityShadows_?.GetGrade(g) is not { } record)
            return;
        // Switching comes first, because the blocks below match only passes with runtimeActive set
        // and so fill in just those that this grade uses.
        Switch(typeof(ZShadowCastPass), !record.disabled && record.csmEnableShadow);
        Switch(typeof(ZShadowCachePass), !record.disabled && record.cacheEnableShadow);
        Switch(typeof(ZObjectShadowPass), !record.disabled && record is { cacheEnableShadow: true, characterEnableShadow: true });
        Switch(typeof(ShadowASMPass), !record.disabled && record.asmEnableShadow);
        if (!record.disabled && Find(typeof(ZShadowCastPass)) is ZShadowCastPass { runtimeActive: true } pass)
        {
            var settings = pass.shadowSettings;
            (settings.supportsSoftShadows, settings.shadowDistance, settings.cascadesCount, settings.shadowmapResolution) =
                (record.supportSoftShadow, record.cascadeDistance, record.cascadeCount, (int)record.cascadeResolution);
            (settings.useDiffFrameUpdate, settings.maxUpdateCount) = (record.cascadeUseDiffFrameUpdate, record.cascadesMaxUpdateCount);
            settings.cascadesUpdateConfig = [record.cascadesUpdateConfig01, record.cascadesUpdateConfig02, record.cascadesUpdateConfig03];
            // Raised after the last setting is written, so that the pass does not take up half of
            // them.
            pass.isSettingsDirty = true;
        }
        // Needs no test of record.disabled: the switch above has already put this pass to rest in
        // that case, and the pattern fails.
        if (Find(typeof(ZShadowCachePass)) is ZShadowCachePass { runtimeActive: true } kept)
        {
            (kept.shadowSettings.cascadeResolution, kept.shadowSettings.isSoftShadow) = (record.cacheResolution, record.supportSoftShadow);
            kept.isSettingsDirty = true;
        }
        if (!record.disabled && Find(typeof(ShadowASMPass)) is ShadowASMPass { runtimeActive: true } far)
        {
            var settings = far.ASMSetting;
            // Parallax wins where the record asks for both.
            settings.ASMEffect = record.asmEnableParallax ? EASMEffect.MRF_PARLLAX : record.asmEnableMRF ? EASMEffect.MRF : EASMEffect.None;
            (settings.ASMAtlasSlice, settings.ASMTileSize, settings.ASMMaxRefinement) = (record.asmShadowSliceCount, record.asmTileSize, record.asmMaxRefinement);
            (settings.ASMLargestTileWorldSize, settings.ASMDistanceMax, settings.ASMRenderTilePerPass) = (record.asmLargestTileDistance, record.asmDistance, record.asmRenderTilePerPass);
            far.ForceUpdate = true;
        }
        Switch(typeof(ShadowAdditionalPass), record is { disabled: false, additionalShadow: true });
        Switch(typeof(ZShadowOffsetPass), record is { disabled: false, characterEnableShadow: true });
        Switch(typeof(ShadowCharacterPass), record is { disabled: false, characterEnableShadow: true });
        // The same distance and level of detail that GetShadowLevel tests, so the pass and the
        // choice made for each model agree. The resolution is carried over by number, so both
        // enums have to count alike.
        if (Find(typeof(ShadowCharacterPass)) is ShadowCharacterPass { runtimeActive: true } characters)
            (characters.Resolution, characters.MaxDistance, characters.MaxLod) = ((ShadowMapCharacterResolution)(int)record.characterResolution, record.characterDistance, record.characterMaxLod);
        // Comes last, so that whoever reacts finds the passes already switched.
        QualityListeners.TellModelsChanged();
    }

    static void ApplyPostEffectGrade(EPostEffectGrade g)
    {
        if (qualityPostEffects_?.GetGrade(g) is not { } record)
            return;
        foreach (var (effect, pass) in effectPasses)
            Switch(pass, record.IsPassActive(effect));
        // Streaks and lens blur are plain fields of the record, not bits of the effect mask, so
        // they are missing from effectPasses.
        Switch(typeof(ZAdvancedLensFlareRenderPass), record.streaks);
        Switch(typeof(ZVeltDepthOfFieldPass), record.lensBlur);
        (Find(typeof(ZColorGradingRenderPass)) as ZColorGradingRenderPass)?.LeavesUsual = g == EPostEffectGrade.ELow && GraphicsDevice.DrawsWithProcessor;
        // This and the next call read curQualityData_.postEffectGrade and not g, so both must be
        // the same grade by now.
        SwitchGlow();
        SwitchSurfaces();
    }

    static void SwitchGlow()
    {
        // May be null before the tables are loaded. Plain bloom then still follows the player's
        // switch, while the two finer passes stay off.
        var record = qualityPostEffects_?.GetGrade(curQualityData_.postEffectGrade);
        var isOn = curQualityData_.enableBloom;
        Switch(typeof(ZBloomRenderPass), isOn);
        Switch(typeof(ZAdvancedBloomRenderPass), isOn && record is { fineGlow: true });
        Switch(typeof(ZUEBloomRenderPass), isOn && record is { finestGlow: true });
        Switch(typeof(ZBloomLensFlareRenderPass), isOn && curQualityData_.enableBloomLensflare);
    }

    static void applySceneDetailGrade(ESceneDetailGrade g)
    {
        // A missing record does not end the method: the global flags, the depth pass and the ink
        // lines below are set all the same.
        if (qualitySceneDetails_?.GetGrade(g) is { } record)
        {
            Switch(typeof(MultiLightPass), record.lightQuality != EMultiLightQuality.ENone);
            MultiLightPass.UseClusterLightCulling = record.lightQuality == EMultiLightQuality.ECluster;
            MultiLightPass.UseGridLow = record.shaderQuality == EShaderQuality.ELow;
            var isBetter = record.shaderQuality != EShaderQuality.ELow;
            Switch(typeof(VolumeLightRenderingPass), isBetter);
            Switch(typeof(VolumeLightShadowPass), isBetter);
            Switch(typeof(GrassOffsetRenderPass), isBetter);
            Switch(typeof(ZEffectLightPass), isBetter);
            /// <summary>
            /// Reads the scene record through the stored grade, because the upscaler has a say in
            /// motion vectors too.
            /// </summary>
            SwitchMotion();
            // Where the processor draws, looking for what is hidden takes longer than drawing it.
            Switch(typeof(ZHizMapPass), isBetter);
            Switch(typeof(ZHizCullPass), isBetter);
            Switch(typeof(ZVegetationCullPass), isBetter);
            Switch(typeof(ZWaterSsprRenderPass), isBetter);
            foreach (var pass in (Type[])[typeof(TerrainVTPass), typeof(ZTerrainGpuComputePass), typeof(ZTerrainGpuDrawPass)])
                Switch(pass, record.terrainGpu);
            /// <summary>
            /// Each step of the size doubles the resolution: 0 gives 256, 2 gives 256 &lt;&lt; 2 =
            /// 1024. Written only after the switch above, so a resting pass keeps its old numbers.
            /// </summary>
            if (Find(typeof(TerrainVTPass)) is TerrainVTPass { runtimeActive: true } ground)
            {
                (ground.VTCenterSize, ground.ColorRTResolution) = (record.terrainVTCenterSize, 256 << (int)record.terrainVTColorSize);
                (ground.VTHeightCenterSize, ground.HeightRTResolution) = (record.terrainVTHeightCenterSize, 256 << (int)record.terrainVTHeightSize);
            }
            /// <summary>
            /// Keywords are global and stay until changed, so each one is set or cleared every
            /// time. EMiddle ends with cloud shadows, _QUALITY_MIDDLE and wind; EHigh with cloud
            /// shadows, wind and tree wind but no quality keyword.
            /// </summary>
            SetKeyword("_QUALITY_LOW", record.shaderQuality == EShaderQuality.ELow);
            SetKeyword("_CLOUD_SHADOWS", record.shaderQuality != EShaderQuality.ELow);
            SetKeyword("_QUALITY_MIDDLE", record.shaderQuality == EShaderQuality.EMiddle);
            SetKeyword("_WIND", record.shaderQuality != EShaderQuality.ELow);
            SetKeyword("_TREE_WIND", record.shaderQuality == EShaderQuality.EHigh);
            applyLodBias(record.lodBias);
            ZVegetationMgr.Instance.ResetDrawers((int)record.VegetationBlocks);
            ZVegetationMgr.Instance.SetMeshQuality(record.indirectVegetationLod);
            QualityListeners.Tell(record);
        }
        // With a preset the whole grade decides and g is not looked at; with ECustom the scene
        // grade stands in, cast by number, so both enums must count alike. A custom scene grade
        // equal to EHigh gives neither the highest nor the low flag.
        var seen = curGrade_ == EQualityGrade.ECustom ? (EQualityGrade)(int)g : curGrade_;
        GlobalParameters.SceneHighestQuality = seen == EQualityGrade.EVeryHigh;
        GlobalParameters.SceneLowQuality = seen < EQualityGrade.EHigh;
        GlobalParameters.SceneLowQualityDirty = true;
        Switch(typeof(ZDrawDepthOnlyPass), !GlobalParameters.SceneLowQuality);
        // Must follow SceneLowQuality, which SwitchInk reads.
        SwitchInk();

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
        // Decided by platform and grade alone, not by the record. The comparison relies on the
        // enum rising with quality.
        Switch(typeof(ZRimPass), currentPlatform_ != EQualityPlatform.Standalone && g >= ECharDetailGrade.EHigh);
        QualityListeners.TellModelsChanged();
    }

    static void applyEffectDetailGrade(EEffectDetailGrade g)
    {
        // Effects have no pass to switch here; the listeners do all the work.
        if (qualityEffectDetails_?.GetGrade(g) is { } record)
            QualityListeners.Tell(record);
    }

    /// <summary>
    /// Sets everything from the stored data, whichever switch was changed, so the order in which
    /// the player flips them does not matter.
    /// </summary>
    static void applySwitches()
    {
        SwitchGlow();
        // What glows is brighter than a plain picture can hold.
        if (RenderPipelineAsset.Current is ZRenderPipelineAsset asset)
            asset.supportsHDR = curQualityData_.enableBloom;
        Switch(typeof(ZTaaRenderPass), curQualityData_.enableAA);
        Switch(typeof(ZMotionBlurRenderPass), curQualityData_.enableMotionBlur);
        Switch(typeof(ZRadialBlurPass), curQualityData_.enableMotionBlur);
        Switch(typeof(ZFSR3RenderPass), GathersFrames);
        SwitchMotion();
        // Written back to the stored data, so a device without DLSS also reports EFSR3 from then
        // on.
        if (curQualityData_.enableUpScale == EUpScaleGrade.EDLSS && !IsSupportDLSS)
            curQualityData_.enableUpScale = EUpScaleGrade.EFSR3;
        var enlarges = curQualityData_.enableUpScale != EUpScaleGrade.ENone;
        // Only for ways that enlarge from a single frame; the RCAS pass after it runs with every
        // way of enlarging.
        Switch(typeof(ZGaussFRenderPass), enlarges && !GathersFrames);
        Switch(typeof(ZRCASRenderPass), enlarges);
        (Find(typeof(ZRCASRenderPass)) as ZRCASRenderPass)?.Sharpness = curQualityData_.sharpness;
        (Find(typeof(ZFSR3RenderPass)) as ZFSR3RenderPass)?.sharpness = curQualityData_.sharpness;
        (Find(typeof(ZUpScaleRenderPass)) as ZUpScaleRenderPass)?.UpscaleWay = curQualityData_.enableUpScale switch
        {
            EUpScaleGrade.ESGSR => UpScaleWay.SGSR, EUpScaleGrade.EEASU => UpScaleWay.EASU, EUpScaleGrade.EGAUSS => UpScaleWay.GAUSSF, _ => UpScaleWay.NONE,
        };
        Switch(typeof(ZOutlinePass), curQualityData_.enableOutline);
        // The ink lines hang on the outline switch as well as on the scene quality, so they are
        // decided anew here.
        SwitchInk();
        Switch(typeof(ZPlanarReflectionsRenderPass), curQualityData_.enableSsr);
        Switch(typeof(ZVolumeFogPass), curQualityData_.enableVolumeFog);
        Switch(typeof(ZVolumetricShadowRenderPass), curQualityData_.enableLightScattering);
        Switch(typeof(ZLightScatteringRenderPass), curQualityData_.enableLightScattering);
        SwitchSurfaces();
        if (Find(typeof(ZUberRenderPass)) is ZUberRenderPass finish)
            finish.EnableFxaa = curQualityData_.enableAA;
    }

    /// <summary>Sunbeams and thrown light need to know what everything is made of, so the sun's light comes for all at once. Wet things mirror, and water shows what lies in it, where that is known.</summary>
    static void SwitchSurfaces()
    {
        // With light scattering off and no ESSGI in the grade, ZSSRPass rests even while EnableSsr
        // is on; only the planar reflections are left then.
        var areKnown = curQualityData_.enableLightScattering || CheckPosEffectOpen(EPostEffectMask.ESSGI);
        Switch(typeof(ZGBufferPass), areKnown);
        Switch(typeof(ZDeferredLightingPass), areKnown);
        Switch(typeof(ZSSRPass), areKnown && curQualityData_.enableSsr);
    }

    /// <summary>The picture is made larger with what other frames have seen.</summary>
    static bool GathersFrames => curQualityData_.enableUpScale >= EUpScaleGrade.EDLSS;

    /// <summary>Fine lines cost up to a quarter of a frame where the processor draws.</summary>
    static void SwitchInk() => Switch(typeof(ZSobelOutlineFinalPass), curQualityData_.enableOutline && !GlobalParameters.SceneLowQuality);

    /// <summary>
    /// Needed by upscalers that gather frames at any scene grade, and otherwise only at high shader
    /// quality.
    /// </summary>
    static void SwitchMotion() => Switch(typeof(ZMotionVectorPass), GathersFrames || SceneDetailRecord is { shaderQuality: EShaderQuality.EHigh });

    static ZScriptableRendererPass? Find(Type type)
    {
        // Searches the renderer at each call and takes the first match. Each entry is asked
        // through its own Find, and the result is null when there is no pipeline of this kind or
        // it has no renderer yet.
        if (RenderPipelineAsset.Current is ZRenderPipelineAsset { scriptableRenderer: { } renderer })
            foreach (var pass in renderer.RendererPasses)
                if (pass.Find(type) is { } found)
                    return found;
        return null;
    }

    // By its place in the renderer: a pass that has not drawn yet is switched too.
    static void Switch(Type type, bool on)
    {
        // Without a renderer nothing is switched, remembered or logged, so the grade has to be
        // applied again once there is one. With a renderer, Add returns true only for a type not
        // seen before, which keeps repeated changes of grade from filling the log.
        if (Find(type) is { } pass)
            pass.runtimeActive = on;
        else if (RenderPipelineAsset.Current is ZRenderPipelineAsset { scriptableRenderer: not null } && missingPasses.Add(type))
            ZDebug.LogWarning($"The grades switch {type.Name}, which the renderer does not have.");
    }
}
