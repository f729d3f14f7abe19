/*
 * Lets the rest of the game read and change the settings in curQualityData_, and some state of the
 * render passes that is not stored there. The setters of the detail grades go through Customize,
 * which also marks the grade as custom; the player's switches and CharLimit call Change and
 * Applied themselves and leave curGrade_ alone. Shadow distance, subpasses and visibility are
 * written straight to the passes reached by Find and Switch. Values that come from the grade
 * tables have a fallback for the time when a table is still null.
 */
using Orvex.Core;
using Halvor.Rendering;
using Orvex.ZEffect;

namespace Orvex.Utility.Quality;

public static partial class QualityGradeSetting
{
    /// <summary>For pictures that are drawn before there are settings.</summary>
    static readonly QualityShadow fullShadows = new()
    {
        characterEnableShadow = true, characterDistance = 20, characterMaxLod = (int)EModelLod.ELod1, playerShadow = EShadowType.ECustomShadowMap, roleShadow = EShadowType.ECustomShadowMap,
        npcShadow = EShadowType.ECustomShadowMap, bossShadow = EShadowType.ECustomShadowMap, monsterShadow = EShadowType.ECustomShadowMap,
    };

    /// <summary>
    /// Looked up anew at each call by the grade stored now, so a record must not be kept across a
    /// change of grade. Null while its table is.
    /// </summary>
    internal static QualityCharDetail? CharDetailRecord => qualityCharDetails_?.GetGrade(curQualityData_.charDetailGrade);
    internal static QualityEffectDetail? EffectDetailRecord => qualityEffectDetails_?.GetGrade(curQualityData_.effectEffectGrade);
    internal static QualitySceneDetail? SceneDetailRecord => qualitySceneDetails_?.GetGrade(curQualityData_.sceneDetailGrade);

    // A change of one of these makes the grade the player's own.
    public static EShadowGrade ShadowGrade { get => curQualityData_.shadowGrade; set => Customize(ref curQualityData_.shadowGrade, value, applyShadowGrade); }
    /// <summary>
    /// The field goes by reference, so the new grade is already stored when ApplyPostEffectGrade
    /// runs; SwitchGlow and SwitchSurfaces read it from there, not from the argument.
    /// </summary>
    public static EPostEffectGrade PostEffectGrade { get => curQualityData_.postEffectGrade; set => Customize(ref curQualityData_.postEffectGrade, value, ApplyPostEffectGrade); }
    public static ESceneDetailGrade SceneDetailGrade { get => curQualityData_.sceneDetailGrade; set => Customize(ref curQualityData_.sceneDetailGrade, value, applySceneDetailGrade); }
    public static ECharDetailGrade CharDetailGrade { get => curQualityData_.charDetailGrade; set => Customize(ref curQualityData_.charDetailGrade, value, applyCharDetailGrade); }
    public static EEffectDetailGrade EffectDetailGrade { get => curQualityData_.effectEffectGrade; set => Customize(ref curQualityData_.effectEffectGrade, value, applyEffectDetailGrade); }

    // The player's switches.
    public static bool EnableBloom { get => curQualityData_.enableBloom; set { if (Change(ref curQualityData_.enableBloom, value)) Applied(applySwitches); } }
    /// <summary>
    /// On its own this shows nothing: SwitchGlow runs the flare pass only while EnableBloom is on
    /// too.
    /// </summary>
    public static bool EnableBloomLensflare { get => curQualityData_.enableBloomLensflare; set { if (Change(ref curQualityData_.enableBloomLensflare, value)) Applied(applySwitches); } }
    public static bool EnableMotionBlur { get => curQualityData_.enableMotionBlur; set { if (Change(ref curQualityData_.enableMotionBlur, value)) Applied(applySwitches); } }
    public static bool EnableOutline { get => curQualityData_.enableOutline; set { if (Change(ref curQualityData_.enableOutline, value)) Applied(applySwitches); } }
    public static bool EnableSsr { get => curQualityData_.enableSsr; set { if (Change(ref curQualityData_.enableSsr, value)) Applied(applySwitches); } }
    public static bool EnableVolumeFog { get => curQualityData_.enableVolumeFog; set { if (Change(ref curQualityData_.enableVolumeFog, value)) Applied(applySwitches); } }
    /// <summary>
    /// Also brings in the G-buffer and deferred lighting, through SwitchSurfaces.
    /// </summary>
    public static bool EnableLightScattering { get => curQualityData_.enableLightScattering; set { if (Change(ref curQualityData_.enableLightScattering, value)) Applied(applySwitches); } }
    public static float ApplySharpness { get => curQualityData_.sharpness; set { if (Change(ref curQualityData_.sharpness, value)) Applied(applySwitches); } }
    /// <summary>
    /// Rules two ways of smoothing at once: the TAA pass and the FXAA step of ZUberRenderPass.
    /// </summary>
    public static bool EnableAA { get => curQualityData_.enableAA; set { if (Change(ref curQualityData_.enableAA, value)) Applied(applySwitches); } }

    public static int NpcLimit => curQualityData_.npcLimit;
    public static int BulletLimit => curQualityData_.bulletLimit;
    public static int MaxParticleCount => EffectDetailRecord?.maxParticleCount ?? 0;

    public static int CharLimit
    {
        get => curQualityData_.charLimit;
        set
        {
            // Only the listeners need the number, so no pass is switched and the grade does not
            // become custom.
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
            // Kept in the record of the present scene grade, from which applySceneDetailGrade
            // takes it again; the other grades keep their own bias.
            record.lodBias = value;
            applyLodBias(value);
        }
    }

    /// <summary>Metres. 0 without shadows of the land.</summary>
    public static float CSMShadowDistance
    {
        get => Find(typeof(ZShadowCastPass)) is ZShadowCastPass { runtimeActive: true } pass ? pass.shadowSettings.shadowDistance : 0;
        set
        {
            // Ignored while the pass rests. The distance is not stored in curQualityData_, so the
            // next applyShadowGrade puts the record's cascadeDistance back.
            if (Find(typeof(ZShadowCastPass)) is ZShadowCastPass { runtimeActive: true } pass)
                (pass.shadowSettings.shadowDistance, pass.isSettingsDirty) = (value, true);
        }
    }

    /// <summary>Deferred light without a way through memory, where the device can do it.</summary>
    public static bool EnableSubpass
    {
        get => Find(typeof(DeferredRenderingPass)) is DeferredRenderingPass { runtimeActive: true, EnableSubPass: true };
        set
        {
            if (Find(typeof(DeferredRenderingPass)) is DeferredRenderingPass { runtimeActive: true } pass)
                pass.EnableSubPass = value;
        }
    }

    public static uint GetEffectLimit(EEffectLod lod) => QualityListeners.EffectLimits?.GetEffectGradeLimit(lod) ?? 0;
    public static void SetEffectLimit(EEffectLod lod, uint count) => QualityListeners.EffectLimits?.SetEffectGradeLimit(lod, count);

    public static bool IsSceneVisible
    {
        // The opaque pass answers for the whole list, which the setter switches together.
        get => Find(typeof(ZDrawOpaquePass)) is { runtimeActive: true };
        set
        {
            foreach (var pass in (Type[])[typeof(ZVegetationDrawPass), typeof(ZTerrainGpuDrawPass), typeof(ZDrawOpaquePass), typeof(ZDrawTransparentPass), typeof(ZDrawDepthOnlyPass), typeof(ZPostFogPass), typeof(ZOceanRenderPass),
                typeof(ZSkyBoxPass), typeof(ZVolumeFogPass), typeof(ZFurPass), typeof(ZVolumetricShadowRenderPass), typeof(ZLightScatteringRenderPass), typeof(ZSSRPass), typeof(ZSsaoPass)])
                Switch(pass, value);
        }
    }

    public static bool IsCharVisible
    {
        get => Find(typeof(ZDrawCharacterPass)) is { runtimeActive: true };
        set
        {
            // The outlines, the rim and the characters' shadow map go along with the bodies, or
            // they would still be drawn for characters that are not.
            foreach (var pass in (Type[])[typeof(ZDrawCharacterPass), typeof(ZOutlinePass), typeof(ZRimPass), typeof(ZSobelOutlineFinalPass), typeof(ZWeaponPass), typeof(ShadowCharacterPass)])
                Switch(pass, value);
        }
    }

    /// <summary>How a model casts its shadow.</summary>
    /// <param name="isImportant">The player, what the player rides, and great monsters.</param>
    /// <param name="distanceCamera">Squared.</param>
    public static EShadowType GetShadowLevel(bool isImportant, EModelType ent, EModelLod lod, float distanceCamera)
    {
        // Decided before the record is asked, so this level gets EPlane whatever the shadow grade
        // says.
        if (lod == EModelLod.ELod3)
            return EShadowType.EPlane;
        // fullShadows serves only until the table is there. After that a missing record counts as
        // disabled and gives ENone.
        var record = qualityShadows_ is null ? fullShadows : qualityShadows_.GetGrade(curQualityData_.shadowGrade);
        if (lod == EModelLod.ECulling || record is not { disabled: false })
            return EShadowType.ENone;
        // Without a map of their own they fall into that of the land.
        if (!record.characterEnableShadow && !record.csmEnableShadow)
            return EShadowType.EPlane;
        // Importance matters only for EGeneric and EHuman; for NPCs it is ignored, and kinds not
        // named here get EPlane.
        var type = ent switch
        {
            EModelType.ENpc or EModelType.EWpNpc => record.npcShadow,
            EModelType.EGeneric => isImportant ? record.bossShadow : record.monsterShadow,
            EModelType.EHuman => isImportant ? record.playerShadow : record.roleShadow,
            _ => EShadowType.EPlane,
        };
        // Models of the user interface skip the test of distance and detail below, as they do not
        // stand in the world.
        if (type != EShadowType.ECustomShadowMap || lod == EModelLod.EUi)
            return type;
        // Both sides are squared, which saves a root. With fullShadows the limit is 20 * 20 = 400:
        // at 15 m (225) an ELod1 model keeps its shadow map, at 25 m (625) it falls back to
        // EPlane. The detail test relies on EModelLod counting upwards as models get coarser.
        return (int)lod <= record.characterMaxLod && distanceCamera <= record.characterDistance * record.characterDistance ? type : EShadowType.EPlane;
    }

    /// <summary>How wide the player treads the grass down.</summary>
    public static void SetGrassPlayerBuild(int build)
    {
        // Without effect while the grass pass rests, as it does when applySceneDetailGrade meets
        // low shader quality.
        if (GrassOffsetRenderPass.IsRuntimeActive)
            GrassOffsetRenderPass.Instance!.CurrentBuild = build;
    }

    /// <summary>
    /// Answers from the table, not from the running passes; false until the table is loaded.
    /// </summary>
    public static bool CheckPosEffectOpen(EPostEffectMask mask) => qualityPostEffects_?.GetGrade(curQualityData_.postEffectGrade).IsPassActive(mask) ?? false;

    /// <summary>
    /// The protected bias moves only 0.3 as far from 1 as v does. For v = 2 the squares are 4 and
    /// 1.3 * 1.3 = 1.69; for v = 0.5 they are 0.25 and 0.7225; at 1 both are 1.
    /// </summary>
    public static void applyLodBias(float v)
    {
        (GlobalParameters.LodBias, GlobalParameters.LodBiasSqr, GlobalParameters.ProtectedLodBiasSqr) = (v, v * v, (0.3f * v + 0.7f) * (0.3f * v + 0.7f));
        RenderQuality.LodBias = v;
    }

    static void Customize<T>(ref T present, T value, Action<T> apply) where T : struct
    {
        if (!Change(ref present, value))
            return;
        // Has to come before the apply step: applySceneDetailGrade reads curGrade_, and with the
        // old preset still in it, it would judge the scene by that preset instead of the new
        // value.
        curGrade_ = EQualityGrade.ECustom;
        Applied(() => apply(value));
    }
}
