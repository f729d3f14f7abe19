using Halvor.Plugins;
using Halvor.Plugins.Report;

namespace Orvex.SDK.Wrap;

/// <summary>Reports of the scripts. Without a plugin for them nothing is reported.</summary>
public sealed class ZReport
{
    public const string CAPABILITY = "Report";

    static IReport? Plugin => (IReport?)Plugins.GetPlugin(CAPABILITY);

    public static void Report(ReportEvent e) => ReportEvent(e.ToEventName());
    public static void ReportLevelUp(int level) => ReportEvent(Wrap.ReportEvent.LevelUp.ToEventName(level));

    // The publisher has no names for these three so far.
    public static void ReportPurchase(string productID) => ReportEvent(Wrap.ReportEvent.Purchase.ToEventName());
    public static void ReportMissionCompleted(string missionID) => ReportEvent(Wrap.ReportEvent.MissionCompleted.ToEventName());
    public static void ReportDiamonIncreased(string amount) => ReportEvent(Wrap.ReportEvent.DiamonIncreased.ToEventName());

    public static void ReportEvent(string? eventName)
    {
        if (!string.IsNullOrEmpty(eventName))
            Plugin?.ReportEvent(eventName);
    }

    public static string? GetReportInfo(string key) => Plugin?.GetDeviceInfo(key);

    public static void SetInfo(string key, string value)
    {
        try
        {
            Plugin?.SetInfo(key, value);
        }
        catch (Exception e)
        {
            // Scripts go on whatever the publisher makes of it.
            DAraz.ZDebug.LogInfo("[ZReport]{0}", e.Message);
        }
    }

    public static void ReportError(string title, string message, string stackTrace) => Plugin?.ReportError(title, message, stackTrace);
}
