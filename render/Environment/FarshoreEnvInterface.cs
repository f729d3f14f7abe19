/*
 * Gives outside code one static entry to a scene's environment and forwards its calls to the
 * manager and the weather, record and post parts found on the same object. OnEnable claims the
 * static instance, collects the enabled parts, gives them the manager and initialises them;
 * OnDisable lets go of it all again. Calls to a part that is missing are skipped, so callers need
 * no check of their own. Freezing the time and the coloured screen frame are the two jobs with
 * logic of their own here.
 */
namespace Halvor.Rendering;

/// <summary>The way to a scene's environment for all that lies outside. One is in charge at a time.</summary>
public sealed class FarshoreEnvInterface : VeltBehaviour, IReflectionCaptureTimer
{
    const float SunriseHour = 6, SunsetHour = 18;

    /// <summary>
    /// A set, so one holder that freezes twice still counts once and needs a single release.
    /// </summary>
    readonly HashSet<object> frozenTimeLock_ = [];
    /// <summary>
    /// Only stored here; ZEnvTimeExt asks for it each frame and leaves the hour alone while it is
    /// false.
    /// </summary>
    bool updateWeather_ = true;

    public static FarshoreEnvInterface? instance { get; private set; }

    public FarshoreEnvMgr? EnvMgr { get; private set; }
    public FarshoreEnvWeatherCom? EnvWeather { get; private set; }
    public FarshoreEnvRecordCom? EnvRecord { get; private set; }
    FarshoreEnvPostCom? envPost_;
    /// <summary>
    /// Lives from OnEnable to OnDisable of the instance in charge. GetWeatherInfo hands out this
    /// same object each time, so a caller that keeps it sees later refills.
    /// </summary>
    CurWeatherInfo? cutWeatherInfo_;

    /// <summary>The painted sky that the camera sees, if any.</summary>
    public FarshoreEnvVirtualCom? VirtualCom { get; private set; }

    /// <summary>Called in every frame whose volumes do without the weather of the game.</summary>
    public event Action<bool, Vector3, FarshoreEnvMgr?>? VirtualCallBack;

    /// <summary>The rain ends with the next hour that is set.</summary>
    public bool RefreshRain { get; set; }

    protected override void OnEnable()
    {
        // The second test asks the object's own conversion to bool, so a leftover reference that
        // converts to false does not block a new instance. A refused component stays without parts
        // until it is enabled again.
        if (instance is { } other && other)
        {
            ZDebug.LogError("FarshoreEnvInterface has already exist");
            return;
        }
        (instance, cutWeatherInfo_, ZReflectionCaptureManager.g_Timer) = (this, new(), this);
        (EnvMgr, envPost_, EnvWeather, EnvRecord) = (Part<FarshoreEnvMgr>(), Part<FarshoreEnvPostCom>(), Part<FarshoreEnvWeatherCom>(), Part<FarshoreEnvRecordCom>());
        FarshoreEnvComponent?[] parts = [EnvRecord, EnvWeather, envPost_];
        foreach (var part in parts)
            part?.SetEnvMgr(EnvMgr);
        // The manager comes before the parts, which already hold it when their own Init runs.
        EnvMgr?.Init();
        foreach (var part in parts)
            part?.Init();
        ScreenRimSwitch(false);
        // Has to follow the claim above, since VirtualUpdate passes on the manager that was found
        // there.
        ZGlobalParamsPass.Instance?.WeatherCallBack = VirtualUpdate;
    }

    protected override void OnDisable()
    {
        // A duplicate that OnEnable refused must not clear what belongs to the instance in charge.
        if (!ReferenceEquals(instance, this))
            return;
        cutWeatherInfo_?.Destroy();
        ZGlobalParamsPass.Instance?.WeatherCallBack = null;
        (instance, cutWeatherInfo_, VirtualCom, ZReflectionCaptureManager.g_Timer) = (null, null, null, null);
    }

    public void VirtualUpdate(bool useWeather, Vector3 cameraPos) => VirtualCallBack?.Invoke(useWeather, cameraPos, EnvMgr);

    /// <summary>-1 without weather.</summary>
    public float GetCurWeatherTime24() => EnvWeather?.CurTime24 ?? -1;
    public float GetCurrentTime() => GetCurWeatherTime24();
    public void SetReflectionCaptureTime(float time) => SetCurWeatherTime24(time, true);
    public void UpdateReflectionCubeConfig() => ZReflectionCaptureManager.Instance?.UpdateReflectionCaptures();
    /// <summary>
    /// Both ends are excluded: 6 and 18 count as night, and so does the -1 of a scene without
    /// weather.
    /// </summary>
    public bool IsDaytime() => GetCurWeatherTime24() is > SunriseHour and < SunsetHour;
    public void SetCurWeatherTime24(float time24, bool isForced) => EnvWeather?.SetTime24(time24, isForced);
    public void SetWeatherAutoUpdate(bool value) => EnvWeather?.SetAutoUpdate(value);
    public void SetUpdateWeatherByServer(bool isUpdate) => updateWeather_ = isUpdate;
    public bool GetUpdateWeatherByServer() => updateWeather_;
    public bool CurSceneHaveWeatherComponent() => EnvWeather is not null;
    public FarshoreEnvTimeOfDay? GetTimeOfDay() => EnvMgr?.TimeOfDay;
    public ZPostFogVolume? GetPostFogVolume() => EnvMgr?.GetFogVolume();
    public ZColorGradingVolume? GetColorGrading() => EnvMgr?.GetColorGrading();
    public void SetEnvLut(Texture? lut, float crossTime) => EnvMgr?.SetTargetLut(lut, crossTime);
    public void UpdateEnvConfig(FarshoreEnvRecordConfig curData, FarshoreEnvRecordConfig tarData, float cross) => EnvRecord?.UpdateEnvConfig(curData, tarData, cross, false);
    public void ResetEnvConfig() => EnvRecord?.ResetEnvConfig();
    public void CrossToEnvRecordByIndex(int index) => EnvRecord?.CrossToTargetRecordDataByIndex(index);
    public void SetLowBloodVolumeWeather() => envPost_?.SetLowBloodVolumeWeather();
    public void SetUpdateLowBloodVolumeWeather() => envPost_?.SetUpdateLowBloodVolumeWeather();
    public void ClearUpdateLowBloodVolumeWeather() => envPost_?.ClearUpdateLowBloodVolumeWeather();

    /// <summary>The time stands while anybody holds it.</summary>
    public void FrozenWeatherTime(bool isFrozenTime, object locker)
    {
        if (isFrozenTime)
            frozenTimeLock_.Add(locker);
        else
            frozenTimeLock_.Remove(locker);
        // With holders A and B, releasing A leaves a count of 1 and the time stands; releasing B
        // gives 0 and it runs. Time of day and weather both hear of it, so that they stop and
        // start together.
        EnvMgr?.TimeOfDay?.IsFrozenTime(frozenTimeLock_.Count > 0);
        EnvWeather?.IsFrozenTime(frozenTimeLock_.Count > 0);
    }

    public void SetVirtualComp(FarshoreEnvVirtualCom? virComp) => VirtualCom = virComp;

    /// <summary>Null while another is in charge.</summary>
    public CurWeatherInfo? GetWeatherInfo()
    {
        // Refilled at each call, from whichever parts exist.
        cutWeatherInfo_?.Take(EnvMgr, EnvRecord?.EnvConfig, EnvWeather?.EnvConfig);
        return cutWeatherInfo_;
    }

    public void UpdateDefaultRain() => EnvMgr?.StopRain();

    /// <summary>The coloured frame round the picture. It stays overridden, so that others can colour it too.</summary>
    public void ScreenRimSwitch(bool state)
    {
        if (EnvMgr?.GetVignetteCom() is not { } vignette)
            return;
        (vignette.Enabled.Value, vignette.Enabled.Overridden) = (state, true);
        // Colours and numbers go back to zero whether the frame is switched on or off, so
        // ChangeScreenRim starts from nothing after either.
        vignette.topBackColor.Value = vignette.topFrontColor.Value = default;
        vignette.topRotateSensitivity.Value = vignette.centerRange.Value = vignette.centerSmooth.Value = 0;
    }

    /// <summary>One step towards a look; the share is that of the way that is left.</summary>
    public void ChangeScreenRim(float strength1, float strength2, float strength3, Color color, float speed)
    {
        if (EnvMgr?.GetVignetteCom() is not { } vignette)
            return;
        Approach(vignette.topRotateSensitivity, strength1);
        Approach(vignette.centerRange, strength2);
        Approach(vignette.centerSmooth, strength3);
        vignette.topBackColor.Value = Color.Lerp(vignette.topBackColor.Value, color, speed);
        vignette.topFrontColor.Value = Color.Lerp(vignette.topFrontColor.Value, color, speed);

        // The share is clamped so a large speed lands on the target and does not overshoot. With
        // speed 0.5, a value going from 0 to 1 reads 0.5, then 0.75, then 0.875.
        void Approach(ClampedFloatParameter value, float target) => value.Value += (target - value.Value) * Mathf.Clamp01(speed);
    }

    public void SetGlobalCharLineWidth(float width)
    {
        if (ZGlobalParamsPass.Instance is not { } pass)
            return;
        pass.SetGlobalCreatureOutlineWidth(width);
        pass.UpdateOutlineParams();
    }

    /// <summary>
    /// A disabled part counts as missing. This is asked only in OnEnable, so a part that is enabled
    /// later is not found until this component is enabled anew.
    /// </summary>
    T? Part<T>() where T : VeltBehaviour => GetComponent<T>() is { Enabled: true } part ? part : null;
}
