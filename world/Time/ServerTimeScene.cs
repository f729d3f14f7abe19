/*
 * Gives the clock what it needs of the game behind IServerTimeScene: the stage's state, the day
 * and weather settings, the condition events and the latency report. It keeps no state, so each
 * property reads the present value when it is asked.
 */
using Halvor;
using Halvor.Table;
using Orvex.SDK;
using Orvex.Utility;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Lets the servers' clock follow the scene, and the game the clock.</summary>
public sealed class ServerTimeScene : IServerTimeScene
{
    public bool IsSwitching => StageMgr.Instance.IsSwitching;

    public bool IsClientScene => StageMgr.Instance.IsClient;

    public string WeatherStartTime => ZGlobalMgr<Global>.Instance.WeatherStartTime;

    public long WholeOneDayTime => ZGlobalMgr<Global>.Instance.WholeOneDayTime;

    public void Publish(EGlobalConditionType condition) => GlobalBroker.GetPublisher<ConditionEvent>().Publish(new(condition, 0));

    public void ReportNetLatency(int milliseconds) => ZReport.ReportNetLatency(milliseconds);
}
