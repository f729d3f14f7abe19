/*
 * Keeps the drawing quality in force: a grade in curGrade_ and the full record that goes with it
 * in curQualityData_, both static and shared with the property setters of the class. Init loads
 * the tables, works out the recommended grade and lets Restore bring back the stored choice, so it
 * has to run before a standard grade can be set. QualityGrade and CurrentPlatform then take new
 * rows from the tables. ApplyAllData pushes a record out to frame rate, resolution, shadows,
 * effects and listeners, and saveQualityData writes it to the device and reports it.
 */
using System.Text.Json;
using Halvor.Rendering;
using Orvex.Core;
using Orvex.Define;
using ZResource;

namespace Orvex.Utility.Quality;

/// <summary>How well everything is drawn: one of four grades, or what the player made of it.</summary>
public static partial class QualityGradeSetting
{
    /// <summary>
    /// Key turns these numbers into the names under which things are stored; with another number a
    /// player's saved choice would no longer be found.
    /// </summary>
    const int GradeSetting = 6000, RecordSetting = 6001, VersionSetting = 6002;

    /// <summary>
    /// EUnknown until a grade is set; FollowScreen leaves the resolution alone till then.
    /// </summary>
    static EQualityGrade curGrade_ = EQualityGrade.EUnknown, defaultGrade_;
    static EQualityPlatform currentPlatform_;
    /// <summary>
    /// A struct: the setters change its fields in place by ref, while Current hands out a copy.
    /// </summary>
    static QualityData curQualityData_;
    /// <summary>
    /// The six tables are filled by loadSettings and exchanged together; null before that, and Init
    /// and the grade setter check for it.
    /// </summary>
    static QualityGrades? qualityGrades_;
    static QualityShadows? qualityShadows_;
    static QualityPostEffects? qualityPostEffects_;
    static QualitySceneDetails? qualitySceneDetails_;
    static QualityCharDetails? qualityCharDetails_;
    static QualityEffectDetails? qualityEffectDetails_;

    public static bool CutSceneSwitch = true, EnableHlodInMobileMode;

    public static bool IsLowMemory => false;
    public static EQualityGrade RecommendGrade => defaultGrade_;
    internal static QualityData Current => curQualityData_;

    /// <summary>A change of a standard grade keeps the player's frame rate.</summary>
    public static EQualityGrade QualityGrade
    {
        get => curGrade_;
        set
        {
            // Custom takes no row from the tables: the values in force stay and are stored as the
            // player's record.
            if (value == EQualityGrade.ECustom)
            {
                curGrade_ = value;
                saveQualityData();
                return;
            }
            // Checked before anything is touched, so a refused value leaves grade and record as
            // they were.
            if (value is < EQualityGrade.ELow or > EQualityGrade.EVeryHigh || qualityGrades_ is null)
            {
                ZDebug.LogError($"Cannot find QualityParams {value}");
                return;
            }
            // Single changes by the player do not alter curGrade_, so choosing the same grade
            // again does not undo them.
            if (value == curGrade_)
                return;
            curGrade_ = value;
            setGradeData(qualityGrades_.GetGrade(value));
            // The frame rate is left out because setGradeData has just carried it over unchanged.
            ApplyAllData(curQualityData_, true);
            saveQualityData();
            QualityListeners.TellModelsChanged();
        }
    }

    /// <summary>Another one has tables of its own.</summary>
    public static EQualityPlatform CurrentPlatform
    {
        get => currentPlatform_;
        set
        {
            // Not awaited: loadSettings sets the platform before its loads end, so the getter can
            // name the new platform while the old tables still count. EUnknown keeps the present
            // grade.
            if (value != currentPlatform_)
                setCurrentPlatform(value, EQualityGrade.EUnknown).Forget();
        }
    }

    /// <summary>Textures are as fine as the memory for them allows, so there is nothing to choose.</summary>
    public static ETextureQuality TextureQuality { get => ETextureQuality.ELow; set { } }
    /// <summary>
    /// Without a pipeline asset this reads false, and setting it does nothing.
    /// </summary>
    public static bool SrpBatchSwitch { get => ZRenderPipeline.asset is { useSRPBatcher: true }; set => ZRenderPipeline.asset?.useSRPBatcher = value; }
    public static IReadOnlyList<ZScriptableRendererPass>? RenderPassList => ZScriptableRenderer.Instance?.RendererPasses;

    /// <summary>After the renderer was made, whose passes it switches.</summary>
    public static async VeltTask Init()
    {
        CutSceneSwitch = LocalUserDataManager.GetBool(LocalUserDataManager.LocalUserDataType.Device, "ECutSceneEnable", true);
        // Also sets currentPlatform_ to Android, so choosing another platform later counts as a
        // change and loads its tables.
        await loadSettings(EQualityPlatform.Android);
        if (qualityGrades_ is null)
        {
            ZDebug.LogError("[QualityGradeSetting] Init QualityParams fail");
            return;
        }
        var isFirst = QualityGradeConditionChecker.NeedCheckGrade();
        // Needed before Restore, which falls back on it when the stored record cannot be applied.
        defaultGrade_ = await QualityGradeConditionChecker.GetRecommendGrade();
        ResourceManager.IsLowMemory = IsLowMemory;
        // A first run passes an empty record, which sends Restore to the plain table row and has
        // that stored.
        Restore(isFirst ? defaultGrade_ : (EQualityGrade)LocalUserDataManager.GetInt(LocalUserDataManager.LocalUserDataType.Device, Key(GradeSetting), (int)defaultGrade_),
            isFirst ? "" : LocalUserDataManager.GetString(LocalUserDataManager.LocalUserDataType.Device, Key(RecordSetting)) ?? "");
        // Removed first, so a second Init does not leave the handler in twice.
        GameContext.OnChangeLoadingPriority -= switchLoadingPriority;
        GameContext.OnChangeLoadingPriority += switchLoadingPriority;
        await loadObjectCacheSetting();
    }

    public static void UnInit() => GameContext.OnChangeLoadingPriority -= switchLoadingPriority;

    public static async VeltTask setCurrentPlatform(EQualityPlatform platform, EQualityGrade grade)
    {
        await loadSettings(platform);
        if (grade != EQualityGrade.EUnknown)
            curGrade_ = grade;
        // For a custom or unknown grade only the tables are exchanged; the record stays and
        // nothing is applied.
        if (curGrade_ is < EQualityGrade.ELow or > EQualityGrade.EVeryHigh || qualityGrades_ is null)
            return;
        curQualityData_ = qualityGrades_.GetGrade(curGrade_);
        // The row replaced the record whole, frame rate included, so that is applied too.
        ApplyAllData(curQualityData_, false);
    }

    /// <summary>
    /// Applies without storing. The record must be in curQualityData_ first, because
    /// applyRenderScale looks there, not in data, for the upscaler.
    /// </summary>
    public static void ApplyAllData(QualityData data, bool excludeFrameRate)
    {
        if (!excludeFrameRate)
            applyFrameRate(data.frameRate);
        // Only one of the two sizes counts: a resolution other than ENone wins over the render
        // scale.
        if (data.resolutionHeight == EResolution.ENone)
            applyRenderScale(data.renderScale);
        else
            ApplyResolution(data.resolutionHeight);
        applyShadowGrade(data.shadowGrade);
        ApplyPostEffectGrade(data.postEffectGrade);
        applySceneDetailGrade(data.sceneDetailGrade);
        applyCharDetailGrade(data.charDetailGrade);
        applyEffectDetailGrade(data.effectEffectGrade);
        applySwitches();
        applyMiscParams(data.miscParams);
        QualityListeners.TellCharLimit(data.charLimit);
    }

    /// <summary>
    /// Writes the grade along with the record, because Restore needs both to decide which stored
    /// fields count.
    /// </summary>
    public static void saveQualityData()
    {
        LocalUserDataManager.SetInt(LocalUserDataManager.LocalUserDataType.Device, Key(VersionSetting), QualityData.VERSION);
        LocalUserDataManager.SetInt(LocalUserDataManager.LocalUserDataType.Device, Key(GradeSetting), (int)curGrade_);
        LocalUserDataManager.SetString(LocalUserDataManager.LocalUserDataType.Device, Key(RecordSetting), JsonSerializer.Serialize(curQualityData_, QualityDataJson.Default.QualityData));
        LocalUserDataManager.Save();
        ReportGraphicQuality();
    }

    public static void ReportGraphicQuality()
    {
        // Hundreds stand for the grade, the rest for the render scale: grade number 2 gives 300,
        // scale number 2 adds 10, so 310 is told. The largest addition is 14, so the parts never
        // mix.
        var code = curGrade_ is >= EQualityGrade.ELow and <= EQualityGrade.EVeryHigh ? 100 * (int)curGrade_ + 100 : 500;
        // Looked up by the number of the enum value; one outside the table gives 0 instead of an
        // error.
        int[] scales = [6, 9, 10, 12, 14], frames = [30, 0, 60, 90, 120, 999];
        QualityListeners.TellReport(code + scales.ElementAtOrDefault((int)curQualityData_.renderScale), frames.ElementAtOrDefault((int)curQualityData_.frameRate));
    }

    /// <param name="stored">Of a standard grade only what the player can switch counts; the rest comes from the tables.</param>
    internal static void Restore(EQualityGrade grade, string stored)
    {
        if (stored.Length > 0)
            try
            {
                // For a standard grade the copy made by "with" takes the player's fields, so the
                // row in the table keeps its own.
                var own = JsonSerializer.Deserialize(stored, QualityDataJson.Default.QualityData);
                (curGrade_, curQualityData_) = (grade, grade == EQualityGrade.ECustom ? own : qualityGrades_!.GetGrade(grade) with
                {
                    resolutionHeight = own.resolutionHeight, renderScale = own.renderScale, frameRate = own.frameRate, charLimit = own.charLimit,
                    enableOutline = own.enableOutline, enableVSync = own.enableVSync, enableAA = own.enableAA, enableBloom = own.enableBloom, enableSsr = own.enableSsr,
                    enableVolumeFog = own.enableVolumeFog, enableLightScattering = own.enableLightScattering, enableBloomLensflare = own.enableBloomLensflare,
                    enableMotionBlur = own.enableMotionBlur, enableUpScale = own.enableUpScale, sharpness = own.sharpness,
                });
                // Inside the try, so a record that makes a step throw is dropped like one that
                // cannot be parsed.
                ApplyAllData(curQualityData_, false);
                ReportGraphicQuality();
                return;
            }
            catch (Exception e)
            {
                ZDebug.LogWarning($"The stored quality settings cannot be applied: {e.Message}");
                // The stored grade goes with the record; the code below overwrites whatever was
                // already set from them.
                grade = defaultGrade_;
            }
        // Richer effects than this grade has were chosen with another one.
        foreach (var key in StringConstDefine.EFFECT_GRADE_LIMIT_SET)
            LocalUserDataManager.RemoveKey(LocalUserDataManager.LocalUserDataType.Device, key);
        (curGrade_, curQualityData_) = (grade, qualityGrades_!.GetGrade(grade));
        ApplyAllData(curQualityData_, false);
        // Replaces the stored record, so one that failed is not met again at the next start.
        saveQualityData();
    }

    /// <summary>
    /// Only swaps the record; the caller applies and stores it. If the player has E60 and the row
    /// says E30, E60 stays.
    /// </summary>
    public static void setGradeData(QualityData data) => curQualityData_ = data with { frameRate = curQualityData_.frameRate, enableVSync = curQualityData_.enableVSync };

    public static async VeltTask loadSettings(EQualityPlatform platform)
    {
        currentPlatform_ = platform;
        var suffix = platform switch { EQualityPlatform.Standalone => "pc", EQualityPlatform.IOS => "ios", EQualityPlatform.Emulator => "emulator", _ => "android" };
        // The loads are started before the first await, so they can overlap. Name and suffix form
        // the asset path: on IOS the first is "quality/quality_grades_ios".
        var (grades, shadows, postEffects) = (Load<QualityGrades>("quality_grades_"), Load<QualityShadows>("quality_shadows_"), Load<QualityPostEffects>("quailty_posteffects_"));
        var (scenes, characters, effects) = (Load<QualitySceneDetails>("quality_scenedetails_"), Load<QualityCharDetails>("quality_chardetails_"), Load<QualityEffectDetails>("quailty_effectdetails_"));
        (qualityGrades_, qualityShadows_, qualityPostEffects_) = (await grades, await shadows, await postEffects);
        (qualitySceneDetails_, qualityCharDetails_, qualityEffectDetails_) = (await scenes, await characters, await effects);

        VeltTask<T?> Load<T>(string name) where T : DataAsset =>
            ZResLoader.Instance.LoadAssetAsync<T>($"quality/{name}{suffix}", ZCancelSource.NeverCancelToken, allowFail: true);
    }

    static string Key(int setting) => UserDataManager.ConvertUserSettingDefine(setting);
}
