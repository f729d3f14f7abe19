/*
 * Tells the publisher how far a stage has come, and of errors together with log files. The
 * progress handlers call ReportProgress with a share of the stage's work; it compares the share
 * with the marks, and Report picks the event by stage, purpose and percentage. The flags in
 * isPassed keep a mark from being told twice until GoNextStage clears them.
 */
using DAraz;
using Halvor.Plugins.Report;
using Orvex.SDK;
using VeltEngine;

namespace Halvor.Plugins.HotUpdate;

// What the publisher wants to know of updates.
partial class HotUpdatePlugin
{
    /// <summary>
    /// The order must rise, because ReportProgress may stop at one mark and leave those behind it
    /// for a later call.
    /// </summary>
    static readonly (double Share, int Percent)[] marks = [(0.2, 20), (0.4, 40), (0.5, 50), (0.6, 60), (0.8, 80)];

    readonly bool[] isPassed = new bool[marks.Length];

    /// <summary>
    /// A stage that begins again is cleared as well, so its marks are told anew.
    /// </summary>
    void ResetProgressReportStatus() => Array.Clear(isPassed);

    /// <summary>Each mark counts once in a stage.</summary>
    void ReportProgress(float progress)
    {
        for (var i = 0; i < marks.Length; i++)
        {
            if (isPassed[i] || progress <= marks[i].Share)
                continue;
            // The mark is spent even if Report finds no event for it; otherwise the loop would
            // stop at the same mark on each call.
            isPassed[i] = true;
            if (!Report(marks[i].Percent))
                return;
        }
    }

    /// <summary>False where later marks wait for the next time.</summary>
    bool Report(int percent)
    {
        var isUpdate = _currentPurpose == Purpose.Update;
        // Some stages tell 20, 40, 60 and 80 percent, others only the half. For 60, At adds 60 /
        // 20 - 1 = 2 to the first event.
        Event? told = (_currentStage, percent) switch
        {
            (Stage.UpdateApp, not 50) when isUpdate => At(Event.GameUpdateProgress20),
            (Stage.DownlaodResources, not 50) when isUpdate => At(Event.ResourcesDownloaded20),
            (Stage.ResotreResources, not 50) => At(Event.RestoreResourcesProgress20),
            (Stage.UpdateCode, 50) when isUpdate => Event.CodeUpdateProgress50,
            (Stage.FixResources, 50) when isUpdate => Event.FixResourcesProgress50,
            (Stage.RestoreCode, 50) when isUpdate => Event.FixCodeUpdateProgress50,
            _ => null,
        };
        if (told is { } report)
        {
            ZReport.ReportEvent(report);
            return true;
        }
        // Reached by marks without an event. If an update of the program jumps to 0.9, the marks
        // 20 and 40 are told, 50 gives false and ends the loop, and the next call tells 60 and 80.
        return _currentStage switch
        {
            Stage.UpdateApp or Stage.DownlaodResources => !isUpdate,
            Stage.ResotreResources => false,
            Stage.UpdateCode or Stage.FixResources or Stage.RestoreCode => !isUpdate || percent == 80,
            _ => true,
        };

        // The events of 20, 40, 60 and 80 percent follow each other.
        Event At(Event first) => first + percent / 20 - 1;
    }

    /// <summary>With the newest logs of the cloud's library.</summary>
    public static void ReportError(string msg, string title)
    {
        // Trouble with the logs is only logged, so that callers in the middle of handling an error
        // are not thrown out of it.
        try
        {
            var logs = Application.TemporaryCachePath + "/NimbraSDKLog/";
            var (oldCore, newCore) = GetLogFile(logs + "NimbraCore");
            var (old, newest) = GetLogFile(logs + "Nimbra");
            ZReport.ReportError(string.IsNullOrEmpty(title) ? "HotUpdate" : title, msg, true, [old, newest, oldCore, newCore, ZDebug.ProductLogFilePath]);
        }
        catch (Exception e)
        {
            ZDebug.LogError("[HotUpdate]ReportError - {0}", e);
        }
    }

    /// <summary>The file that was the newest before the newest was found, and that one.</summary>
    static (string Previous, string Newest) GetLogFile(string logDir)
    {
        // Files created at 1, 3 and 2 o'clock and met in that order give the pair 1 and 3: the
        // last is not newer and changes nothing. Without files both names stay empty.
        var found = ("", "");
        var latest = DateTime.MinValue;
        if (Directory.Exists(logDir))
            foreach (var file in new DirectoryInfo(logDir).GetFiles())
                if (file.CreationTimeUtc > latest)
                    (latest, found) = (file.CreationTimeUtc, (found.Item2, file.FullName));
        return found;
    }
}
