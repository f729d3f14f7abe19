/*
 * Shows one weather record at a time and fades between them in one of two ways. With
 * enableDayAndNightCorss_ off, the settings are blended from one record to the next; with it on,
 * the other weather is set up once and the weight of a volume carries it in and out. Public calls
 * pick a target and start a fade; VeltUpdate then runs the step in crossAction_ and renews the
 * looping offsets. Init has to come first, as it sets the start record and hands the volume to the
 * proxy.
 */
namespace Halvor.Rendering;

/// <summary>The weathers of a scene. It fades from one to another, or fades a volume that holds the other in and out.</summary>
public sealed partial class FarshoreEnvRecordCom : FarshoreEnvComponent
{
    static readonly ExtLoopWeatherData g_DefaultLoopWeatherData = new();

    /// <summary>Whether the server has a weather on, and which. Others give the answers.</summary>
    public static Func<(bool Enabled, int Index)>? GetSceneWeatherInfo, GetPlayerWeatherInfo;

    /// <summary>
    /// A slot may be empty and an index out of range, so read it through Record, which answers null
    /// for both.
    /// </summary>
    [SerializeField] FarshoreEnvRecordConfig?[] envRecordData = [];
    [SerializeField] int initialEnvDataIndex;
    [SerializeField] bool enableDayAndNightCorss_;
    [SerializeField] Volume? dayAndNightEnvVolumn_;
    [SerializeField] float dayAndNightCorssTime_ = 5;
    [SerializeField] KeyframeCurve dayAndNightCorssCurve_ = new(new Keyframe(), new Keyframe { Time = 1, Value = 1 });
    readonly FarshoreEnvVolumeProxy envVolumeProxy_ = new();
    /// <summary>
    /// A cross runs from cur to tar, and both are equal again once it ends. -1 in defaultConfigId_
    /// means no default.
    /// </summary>
    int curEnvDataIndex_, tarEnvDataIndex_, defaultConfigId_ = -1;
    /// <summary>
    /// curCrossTime_ counts the seconds of a cross between records; currentCrossTime_ is the
    /// progress of the volume's fade from 0 to 1.
    /// </summary>
    float curCrossTime_, currentCrossTime_, currentConfigCrossValue_;
    Action? crossAction_;
    bool isOtherShown;
    ExtLoopWeatherData? curLoopWeatherData_, tarLoopWeatherData_;

    /// <summary>From 0 to 1.</summary>
    public float Rain => envConfig_ is { EnableRain: true } ? dayAndNightEnvVolumn_ is { } volume ? volume.Enabled ? volume.Weight : 0 : 1 : 0;

    public override void Init()
    {
        curLoopWeatherData_ = tarLoopWeatherData_ = null;
        curEnvDataIndex_ = tarEnvDataIndex_ = initialEnvDataIndex;
        envVolumeProxy_.Init(dayAndNightEnvVolumn_, false);
        if (Record(initialEnvDataIndex) is not { } record)
            return;
        ResetTargetEnvConfig();
        envMgr_?.ActiveLightGroupByIndex(record.lightGroupIndex, true, 1);
        if (record.GetRecordLut() is { } lut)
            envMgr_?.InitTargetLut(lut);
    }

    /// <summary>Turns to another weather in the time that it takes to come.</summary>
    public void CrossToTargetRecordDataByIndex(int index)
    {
        if (index == tarEnvDataIndex_ || Record(index) is not { } target)
            return;
        tarEnvDataIndex_ = index;
        if (Record(curEnvDataIndex_) is not { } current)
            (curEnvDataIndex_, current) = (index, target);
        // Off before on: where both records share a light group, the last word must be on.
        envMgr_?.ActiveLightGroupByIndex(current.lightGroupIndex, false, 0);
        envMgr_?.ActiveLightGroupByIndex(target.lightGroupIndex, true, 1);
        if (target.GetRecordLut() is { } lut)
            envMgr_?.SetTargetLut(lut, target.lutCrossTime);
        curCrossTime_ = 0;
        Begin(CrossRecords);
    }

    public void ResetEnvConfig() => UpdateEnvConfig(curEnvDataIndex_, tarEnvDataIndex_, Progress, false);
    public void ResetTargetEnvConfig() => UpdateEnvConfig(tarEnvDataIndex_, tarEnvDataIndex_, 0, false);

    /// <summary>Takes the changes that come again and again back.</summary>
    public void ResetInfos()
    {
        tarLoopWeatherData_ = null;
        if (envMgr_ is not null)
            Offset(0, 0, 0);
    }

    public void TryEnableDayAndNightCross(bool enable, int targetConfigIndex, bool isDefault)
    {
        // With 3 as default and 5 shown on top, switching 5 off leads to 3; only with no default
        // set does it fade out.
        if (isDefault)
            SetDefaultWeather(enable, targetConfigIndex);
        else if (!enable && defaultConfigId_ != -1)
            EnableDayAndNightCross(true, defaultConfigId_);
        else
            EnableDayAndNightCross(enable, targetConfigIndex);
    }

    public void SetDefaultWeather(bool enabled, int targetConfigIndex)
    {
        defaultConfigId_ = enabled ? targetConfigIndex : -1;
        EnableDayAndNightCross(enabled, targetConfigIndex);
    }

    public void EnableDayAndNightCross(bool enable, int targetConfigIndex)
    {
        if (!enableDayAndNightCorss_)
        {
            CrossToTargetRecordDataByIndex(targetConfigIndex);
            return;
        }
        // What is shown already stays, and what is not there cannot go.
        if (dayAndNightEnvVolumn_ is not { } volume || enable == isOtherShown && (!enable || targetConfigIndex == tarEnvDataIndex_))
            return;
        isOtherShown = enable;
        volume.Enabled = true;
        // A fade in starts from 0, while a fade out goes on from the progress reached so far.
        if (enable)
            currentCrossTime_ = 0;
        crossAction_ = enable ? FadeIn : FadeOut;
        curEnvDataIndex_ = tarEnvDataIndex_ = enable ? targetConfigIndex : initialEnvDataIndex;
        // The loop data stays while the volume fades out, so its offsets shrink with the weight;
        // FadeOut drops it at the end.
        if (!enable)
            return;
        ResetTargetEnvConfig();
        tarLoopWeatherData_ = Record(targetConfigIndex) is { EnableLoopData: true } record ? record.LoopData : null;
    }

    public void ResumeWeatherStateFromSceneAttr() => Resume(GetSceneWeatherInfo);
    public void ResumeWeatherStateFromPlayerAttr() => Resume(GetPlayerWeatherInfo);

    /// <summary>Keeps the present state of the environment as a weather.</summary>
    public void RecordData(FarshoreEnvRecordConfig record)
    {
        if (envMgr_ is not { } environment)
            return;
        environment.GetConfig(record);
        if (environment.TimeOfDay is { } day)
            (record.LightingTime, record.Latitude, record.Longitude) = (day.Time24, day.Latitude, day.Longitude);
    }

    protected override void VeltUpdate()
    {
        // The fade goes first, so that the loop offsets use the weight of this same update. While
        // usual is set the fade stands still, but the loop goes on.
        if (usual == null)
            crossAction_?.Invoke();
        UpdateLoop();
    }

    protected override void OnDestroy()
    {
        if (envConfig_ is { } config)
            Destroy(config);
    }

    /// <summary>
    /// 1.5 seconds into a CrossTime of 6 give 0.25. A missing record or a CrossTime of 0 counts as
    /// arrived, which also avoids a division by zero.
    /// </summary>
    float Progress => Record(tarEnvDataIndex_) is { CrossTime: > 0 } target ? curCrossTime_ / target.CrossTime : 1;

    /// <summary>
    /// As a uint, -1 becomes 4294967295, so one comparison turns away negative indices and those
    /// past the end.
    /// </summary>
    FarshoreEnvRecordConfig? Record(int index) => (uint)index < (uint)envRecordData.Length ? envRecordData[index] : null;

    void Resume(Func<(bool Enabled, int Index)>? ask)
    {
        if (ask?.Invoke() is var (enabled, index))
            EnableDayAndNightCross(enabled, index);
    }

    void CrossRecords()
    {
        curCrossTime_ += Time.DeltaTime;
        // With a CrossTime of 2 and steps of 0.5 it blends at 0.25, 0.5, 0.75 and 1, and the fifth
        // step settles on the target.
        if (Record(tarEnvDataIndex_) is { } target && curCrossTime_ <= target.CrossTime)
        {
            ResetEnvConfig();
            return;
        }
        ResetTargetEnvConfig();
        curEnvDataIndex_ = tarEnvDataIndex_;
        End(CrossRecords);
    }

    void FadeIn()
    {
        if (!Advance(1))
            dayAndNightEnvVolumn_!.Weight = dayAndNightCorssCurve_.Evaluate(currentCrossTime_);
        else
        {
            // The end is set outright, whatever the curve gives at 1.
            dayAndNightEnvVolumn_!.Weight = 1;
            crossAction_ = null;
        }
    }

    void FadeOut()
    {
        if (dayAndNightCorssTime_ != 0)
            FarshoreEnvInterface.instance?.UpdateDefaultRain();
        if (!Advance(0))
        {
            dayAndNightEnvVolumn_!.Weight = dayAndNightCorssCurve_.Evaluate(currentCrossTime_);
            return;
        }
        (dayAndNightEnvVolumn_!.Weight, dayAndNightEnvVolumn_.Enabled) = (0, false);
        crossAction_ = null;
        // One last run at weight 0 writes offsets of 0. It must come before the loop data is
        // dropped, as UpdateLoop does nothing without it and the last offsets would stay.
        UpdateLoop();
        tarLoopWeatherData_ = null;
    }

    /// <summary>Goes on from where the fade is. Whether it is over.</summary>
    bool Advance(float end) => (currentCrossTime_ = dayAndNightCorssTime_ == 0 ? end : Mathf.MoveTowards(currentCrossTime_, end, Time.DeltaTime / dayAndNightCorssTime_)) == end;

    void UpdateLoop()
    {
        if (tarLoopWeatherData_ is null || envMgr_ is null)
            return;
        var target = tarLoopWeatherData_.Tick(Time.Now);
        if (enableDayAndNightCorss_)
        {
            var weight = dayAndNightEnvVolumn_?.Weight ?? 0;
            Offset(target.SunIntensityOffset * weight, target.EnvIntensityOffset * weight, target.WindIntensityOffset * weight);
            return;
        }
        var current = (curLoopWeatherData_ ?? g_DefaultLoopWeatherData).Tick(Time.Now);
        // The share still held by the weather that is left: with an offset of 4 before, 2 ahead
        // and a cross value of 0.25 it is 0.75, which gives 2 + 2 * 0.75 = 3.5.
        var left = 1 - Mathf.Clamp01(currentConfigCrossValue_);
        Offset(target.SunIntensityOffset + (current.SunIntensityOffset - target.SunIntensityOffset) * left,
            target.EnvIntensityOffset + (current.EnvIntensityOffset - target.EnvIntensityOffset) * left,
            target.WindIntensityOffset + (current.WindIntensityOffset - target.WindIntensityOffset) * left);
    }

    void Offset(float sun, float sky, float wind)
    {
        ZWindManager.instance?.WindSpeedOffset = wind;
        // In a cutscene the sun and sky offsets stay untouched; the wind above changes all the
        // same.
        if (!envMgr_!.IsCutscene)
            (envMgr_.SunIntensityOffset, envMgr_.EnvIntensityOffset) = (sun, sky);
    }
}
