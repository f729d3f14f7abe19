/*
 * Gives the environment the host's day-night switch and weather in two ways: it pushes them on a
 * change, and it lends GetWeatherInfo for the environment to ask.
 */
using Halvor.Rendering;
using Zproto;

namespace Orvex.ZGame;

/// <summary>The player may see a weather of its own.</summary>
public sealed class WeatherAttrWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrType.AttrDayNightSwitch), ZAttrCreator.ToIndex(EAttrType.AttrWeather)];

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    /// <summary>
    /// The member is static, so the watcher created last is the one that answers.
    /// </summary>
    protected override void OnCreate() => FarshoreEnvRecordCom.GetPlayerWeatherInfo = GetWeatherInfo;

    public override void OnAttrChanged()
    {
        var (isDayNight, weather) = GetWeatherInfo();
        // With no environment or record yet, the push is dropped, but the values can still be
        // fetched through the delegate.
        FarshoreEnvInterface.instance?.EnvRecord?.TryEnableDayAndNightCross(isDayNight, weather, false);
    }

    public (bool IsDayNight, int Weather) GetWeatherInfo() => (Host.GetAttr<bool>(EAttrType.AttrDayNightSwitch), Host.GetAttr<int>(EAttrType.AttrWeather));
}
