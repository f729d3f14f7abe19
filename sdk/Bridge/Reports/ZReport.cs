/*
 * Passes the client's reports to the plugin that serves "Report", and remembers whether this is
 * the first launch on the device. The plugin is looked up at each call, so one that is added later
 * gets the reports from then on, while earlier ones are dropped. RecordLaunch works on the
 * device's stored data alone and needs no plugin.
 */
using Halvor.Plugins;
using Halvor.Plugins.Report;
using Orvex.Utility;

namespace Orvex.SDK;

/// <summary>Reports of the client itself. Without a plugin for them nothing is reported.</summary>
public static partial class ZReport
{
    public const string CAPABILITY = "Report";

    /// <summary>
    /// The cast throws when the plugin that claims the capability does not implement IReport; null
    /// means that nothing claims it.
    /// </summary>
    static IReport? Plugin => (IReport?)Plugins.GetPlugin(CAPABILITY);

    /// <summary>The program has not run on this device before.</summary>
    public static bool IsFirstLaunch { get; private set; }

    public static bool IsReportedLaunchEvent { get; set; }

    /// <summary>Once in every run, before there are plugins.</summary>
    public static void RecordLaunch()
    {
        const string key = "FIRST_LAUNCH";
        // A missing key reads as 1, so the first run gets true; the 0 stored below gives false in
        // later runs.
        IsFirstLaunch = LocalUserDataManager.GetInt(LocalUserDataManager.LocalUserDataType.Device, key, 1) == 1;
        if (!IsFirstLaunch)
            return;
        LocalUserDataManager.SetInt(LocalUserDataManager.LocalUserDataType.Device, key, 0);
        LocalUserDataManager.SaveDeviceInfo();
    }

    public static void AgreePrivacyAgreement() => Plugin?.AgreePrivacyAgreement();
    public static void ReportEvent(Event e) => Plugin?.ReportEvent(e);
    public static void LoadSceneBegin(int id, string name) => Plugin?.LoadSceneBegin(id, name);
    public static void LoadSceneComplete() => Plugin?.LoadSceneComplete();
    public static void SceneFinised() => Plugin?.SceneFinised();
    public static void ReportNetLatency(int lag) => Plugin?.ReportNetLatency(lag);
    public static void ReportGraphicQuality(int quality, int targetFrame) => Plugin?.ReportGraphicQuality(quality, targetFrame);
    public static void SetInfo(string key, string value) => Plugin?.SetInfo(key, value);
    public static void ReportError(string msg, Exception ex) => Plugin?.ReportError(msg, ex);
    public static void ReportError(string title, string message, string stackTrace) => Plugin?.ReportError(title, message, stackTrace);
    /// <summary>
    /// IReport has an empty default for this overload, so a plugin that does not implement it drops
    /// the report.
    /// </summary>
    public static void ReportError(string name, string message, bool callStack, string[] logs) => Plugin?.ReportError(name, message, callStack, logs);
    /// <summary>
    /// Null without a plugin, and also when the plugin itself returns null.
    /// </summary>
    public static string? GetReportInfo(string key) => Plugin?.GetDeviceInfo(key);
}
