/*
 * Leads a run through its stages, in one order each for updating, repairing and checking for news.
 * GoNextStage is the way in for stage methods and for the plugins' callbacks: it takes
 * _currentStage as the one just finished, and the method for the current purpose picks the next.
 * Enter stores that stage and starts its work, which either calls GoNextStage itself or leaves
 * this to a callback. End closes the run, and Repeat handles a failed stage.
 */
using DAraz;
using Halvor.Plugins.Report;
using Orvex.SDK;
using VeltEngine;

namespace Halvor.Plugins.HotUpdate;

partial class HotUpdatePlugin
{
    /// <param name="retry">The stage begins again; else the next one does.</param>
    /// <param name="cancel">The run ends.</param>
    async VeltTask GoNextStage(bool retry, bool cancel)
    {
        ZDebug.LogProduct($"[HotUpdate]GoNextStage - Retry:{retry} Cancel:{cancel} CurrentStage:{_currentStage} CurrentPurpos:{_currentPurpose}");
        ResetProgressReportStatus();
        // Cancelling goes before retrying, so a call with both ends the run.
        if (cancel)
        {
            End(false);
            return;
        }
        try
        {
            // A retry without a current stage has nothing to repeat and starts with the first one.
            await (retry && _currentStage != Stage.None ? Work() : _currentPurpose switch
            {
                Purpose.Update => GoOnWithUpdate(),
                Purpose.Restore => GoOnWithRepair(),
                _ => GoOnWithCheck(),
            });
        }
        catch (Exception e)
        {
            // A file may be in use. Nobody else hears of it, and the start would wait for ever.
            ZDebug.LogError(e);
            await Repeat(NotStarted);
        }
    }

    void End(bool isSuccess)
    {
        // A check gives its result through _updateArgs, so isSuccess is not used there.
        if (_currentPurpose == Purpose.FetchNewVersion)
        {
            FireOnUpdateFetched();
            return;
        }
        // Cleared before anyone is told, so that late callbacks of the plugins find no stage and
        // do not start the run again.
        _currentStage = Stage.None;
        FireOnUpdated(isSuccess);
    }

    VeltTask Enter(Stage stage, Event? report = null)
    {
        // The stage must be stored before the work starts, as Work chooses by it and the event
        // handlers read it.
        _currentStage = stage;
        if (report is { } told)
            ZReport.ReportEvent(told);
        return Work();
    }

    /// <summary>What the stage is for.</summary>
    VeltTask Work()
    {
        // Fetching and updating share their methods for program and code. The difference is made
        // later, when the handlers look at _currentPurpose.
        switch (_currentStage)
        {
            case Stage.UpdateApp or Stage.FetchAppUpdate: return UpdateApp();
            case Stage.UpdateCode or Stage.FetchCodeUpdate: return UpdateCode();
            case Stage.RestoreCode: return RestoreCode();
            case Stage.FetchResources: return FetchResource();
            case Stage.FetchResourceMeta: return FetchResourceMeta();
            case Stage.DownlaodResources: return DownloadResources();
            case Stage.FixResources: return FixResources();
            case Stage.ResotreResources: return RestoreResources();
            default: return Refuse();
        }
    }

    async VeltTask GoOnWithUpdate()
    {
        // Each case names the stage that is over, not the one to come. The resources are measured
        // before the code is updated, so that its offer can name the whole size, and repairs come
        // last because they check what was loaded.
        switch (_currentStage)
        {
            case Stage.None:
                await Enter(Stage.UpdateApp, Event.CheckingGameUpdata);
                break;
            case Stage.UpdateApp:
                ZReport.ReportEvent(Event.GameUpdated);
                await Enter(Stage.FetchResources);
                break;
            case Stage.FetchResources:
                await Enter(Stage.UpdateCode, Event.CheckingCodeUpdate);
                break;
            case Stage.UpdateCode:
                ZReport.ReportEvent(Event.CodeUpdated);
                // Cleaned only after the stage is over, when the list in the folder belongs to the
                // new state.
                CleanCodeUpdate();
                await Enter(Stage.DownlaodResources, Event.WillDownloadingResources);
                break;
            case Stage.DownlaodResources:
                ZReport.ReportEvent(Event.DidDownloadedResources);
                CleanResources();
                // Comes back when the work waits for a callback, or when nothing was damaged and
                // the later stages have run inside this call. These may already have ended the
                // run, which the test for None finds out.
                await Enter(Stage.FixResources, Event.WillFixResources);
                // The player's own device does not wait for repairs of the one that plays for it.
                if (ZDevices.IsCloudGame && _currentStage != Stage.None)
                {
                    ZReport.ReportEvent(Event.DidFixedCodeUpdate);
                    // The repair may still be loading. Its completion then finds no stage and
                    // leads nowhere.
                    End(true);
                }
                break;
            case Stage.FixResources:
                ZReport.ReportEvent(Event.DidFixedResourcces);
                await Enter(Stage.RestoreCode, Event.WillFixCodeUpdate);
                break;
            case Stage.RestoreCode:
                ZReport.ReportEvent(Event.DidFixedCodeUpdate);
                End(true);
                break;
            default:
                await Refuse();
                break;
        }
    }

    async VeltTask GoOnWithRepair()
    {
        // A repair leaves the program itself alone and takes the resources before the code.
        // UpdateCode is used here too, but under this purpose Decide asks for consent to a repair
        // instead of making an offer.
        switch (_currentStage)
        {
            case Stage.None:
                await Enter(Stage.ResotreResources, Event.WillResotreResources);
                break;
            case Stage.ResotreResources:
                ZReport.ReportEvent(Event.DidResotreResourcces);
                CleanResources();
                await Enter(Stage.FixResources);
                break;
            case Stage.FixResources:
                await Enter(Stage.UpdateCode);
                break;
            case Stage.UpdateCode:
                CleanCodeUpdate();
                await Enter(Stage.RestoreCode);
                break;
            case Stage.RestoreCode:
                End(true);
                break;
            default:
                await Refuse();
                break;
        }
    }

    async VeltTask GoOnWithCheck()
    {
        // A finding cancels the run from within a stage, so the last case is reached only when no
        // stage has ended the check before.
        switch (_currentStage)
        {
            case Stage.None:
                await Enter(Stage.FetchAppUpdate);
                break;
            case Stage.FetchAppUpdate:
                await Enter(Stage.FetchCodeUpdate);
                break;
            case Stage.FetchCodeUpdate:
                await Enter(Stage.FetchResourceMeta);
                break;
            case Stage.FetchResourceMeta:
                // End does not touch the stage in a check, so it is cleared here.
                _currentStage = Stage.None;
                End(true);
                break;
            default:
                await Refuse();
                break;
        }
    }

    /// <summary>
    /// The run stands still after this: only the log tells of it, and no listener is called.
    /// </summary>
    VeltTask Refuse()
    {
        ZDebug.LogError($"[HotUpdate]GoNextStage - Invalid stage:{_currentStage} CurrentPurpos:{_currentPurpose}");
        return VeltTask.Completed;
    }

    /// <summary>The stage has failed: it begins again when the player has read why. A mere check ends there.</summary>
    async VeltTask Repeat(uint code)
    {
        if (_currentPurpose == Purpose.FetchNewVersion)
        {
            // What an earlier stage has found is kept. Without a finding the check is noted as
            // failed, and the cancelling call below hands it over.
            _updateArgs ??= new(false, false, "", false);
            await GoNextStage(false, true);
            return;
        }
        // The wait for the player's confirmation stands between two tries, so a stage that fails
        // at once does not run in a tight loop. The number of tries has no limit here.
        await ShowError(code);
        await GoNextStage(true, false);
    }
}
