/*
 * Answers IServerTimeScene by forwarding to the stage manager, the global settings and the event
 * broker; it keeps no state of its own, so each property is looked up anew, and reported latencies
 * are dropped.
 */
using Halvor;
using Halvor.Table;
using Orvex.Utility;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Tells the server's clock of the running game.</summary>
public sealed class WorldClock : IServerTimeScene
{
    public bool IsSwitching => StageMgr.Instance.IsSwitching;
    public bool IsClientScene => StageMgr.Instance.IsClient;
    public string WeatherStartTime => ZGlobalMgr<Global>.Instance.WeatherStartTime;
    public long WholeOneDayTime => ZGlobalMgr<Global>.Instance.WholeOneDayTime;

    public void Publish(EGlobalConditionType condition) => GlobalBroker.GetPublisher<ConditionEvent>().Publish(new(condition, 0));

    public void ReportNetLatency(int milliseconds) { }
}
