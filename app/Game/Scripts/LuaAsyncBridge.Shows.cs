using Halvor.Rendering;
using Orvex.ZEffect;
using Orvex.ZGame;
using Orvex.ZGame.Timeline;

namespace Orvex;

// What the scene shows: camera, effects, cutscenes and the time of day.
partial class LuaAsyncBridge
{
    static IEffectSwitches? Effects => Find<IEffectSwitches>();

    /// <summary>Scenes without an environment have no time of day.</summary>
    static FarshoreEnvInterface? Weather => FarshoreEnvInterface.instance;

    public static void UpdatePlayerCameraSpeed(EContextMember member, float v) => CameraManager.Instance.SetContextMember(member, v);

    /// <summary>Whatever happens, the camera takes no notice.</summary>
    public static void LockCamera() => CameraManager.Instance.BlockEvent(true);

    public static void UnlockCamera() => CameraManager.Instance.BlockEvent(false);

    /// <summary>How far apart two places of the UI are on the screen, in whole pixels.</summary>
    public static float GetScreenDistance(Vector3 a, Vector3 b) => ZTransformUtility.UICamera is not { } camera ? 0
        : MathF.Ceiling(Vector2.Distance(ZTransformUtility.WorldToScreenPoint(a, true, camera), ZTransformUtility.WorldToScreenPoint(b, true, camera)));

    public static void SetEffectSwitch(bool isEnabled)
    {
        if (Effects is { } effects)
            effects.IsEnabled = isEnabled;
    }

    public static void SetAsyncLoadEffect(bool isEnabled)
    {
        if (Effects is { } effects)
            effects.UseAsyncLoad = isEnabled;
    }

    public static void SetEffectCountMonitor(bool isEnabled)
    {
        if (Effects is { } effects)
            effects.EffectCountMonitor = isEnabled;
    }

    public static void ImportEffectLimitGradeConf() => Effects?.ImportEffectLimitGradeConf();

    public static bool GetCutsceneIsPlayedOnce(int cutsceneId) => CutsceneManager.Instance.GetCutsceneState(cutsceneId, 0) != 0;

    public static void PlayCutScene(int cutsceneId) => ZEventParser.PlayCutscene(cutsceneId);

    public static void SkipCutScene() => CutsceneManager.Instance.Skip(0);

    public static void SetCurWeatherTime(float time) => Weather?.SetCurWeatherTime24(time, false);

    public static float GetCurWeatherTime24() => Weather?.GetCurWeatherTime24() ?? -1;

    public static void SetWeatherIsUpdateFromServer(bool isUpdate) => Weather?.SetUpdateWeatherByServer(isUpdate);
}
