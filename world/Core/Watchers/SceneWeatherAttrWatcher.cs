/*
 * Gives the renderer the day-night switch and the weather of the player's layer, pushed when one
 * of the two watched attributes changes or Show is called, and pulled through the delegate that
 * OnCreate installs.
 */
using Halvor.Rendering;
using Zproto;

namespace Orvex.ZGame;

/// <summary>The server chooses a weather for every dimension of the scene.</summary>
public sealed class SceneWeatherAttrWatcher : ZAttrWatcher
{
    static readonly uint[] checkAttrIdx_ = [ZAttrCreator.ToIndex(EAttrType.AttrSceneWeather), ZAttrCreator.ToIndex(EAttrType.AttrSceneDayNightSwitch)];

    protected override uint[] CheckAttrIndex => checkAttrIdx_;

    /// <summary>Turns to the weather of the player's dimension.</summary>
    public static void Show()
    {
        var (isDayNight, weather) = GetWeatherInfo();
        FarshoreEnvInterface.instance?.EnvRecord?.TryEnableDayAndNightCross(isDayNight, weather, false);
    }

    public override void OnAttrChanged() => Show();

    protected override void OnCreate() => FarshoreEnvRecordCom.GetSceneWeatherInfo = GetWeatherInfo;

    static (bool IsDayNight, int Weather) GetWeatherInfo()
    {
        var layer = ZEntityMgr.Instance.PlayerEnt?.GetAttr<int>(EAttrType.AttrLayer) ?? 0;
        var weathers = ZWorld.Instance.GetWorldAttr<RepeatedField<int>?>(EAttrType.AttrSceneWeather);
        // The casts to uint turn a negative layer into a huge number, so one comparison rejects
        // both ends: with three weathers, layers 0 to 2 give their entry, while -1, 3 or a missing
        // list give 0.
        return (ZWorld.Instance.GetWorldAttr<bool>(EAttrType.AttrSceneDayNightSwitch), (uint)layer < (uint)(weathers?.Count ?? 0) ? weathers![layer] : 0);
    }
}
