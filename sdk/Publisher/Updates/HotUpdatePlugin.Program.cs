/*
 * Starts updates and repairs of the program and its code through PorpexPlugin and answers the
 * events that come back. A stage method only starts the work; a new version is then accepted or
 * refused in Decide, progress moves the bar, and PorpexPlugin_OnCompleted leads to the next stage.
 * A refusal that is to end the run is kept in _shouldCancelUpdate until that completion reads it.
 * In a mere check for news nothing is loaded or shown: the finding goes into _updateArgs and the
 * offer is refused.
 */
using System.Globalization;
using DAraz;
using Halvor.Plugins.Porpex;
using Halvor.Plugins.Report;
using Orvex.Launch;
using Orvex.Core;
using Orvex.SDK;
using VeltEngine;
using ZResource;

namespace Halvor.Plugins.HotUpdate;

// The program itself, and patches of its code.
partial class HotUpdatePlugin
{
    const int MB = 1 << 20;

    VeltTask UpdateApp() => Ask(PorpexPlugin.UpdateApp(), "UpdateApp", "UpdateApp failed");

    VeltTask UpdateCode() => Ask(PorpexPlugin.UpdateResources(), "UpdateCode", "UpdateResources failed");

    /// <summary>
    /// A start that succeeded leaves nothing to wait for here, because the plugin's events carry
    /// the run on. One that failed brings no event to rely on, so Repeat takes over.
    /// </summary>
    VeltTask Ask(bool isStarted, string step, string problem)
    {
        ZDebug.LogProduct("[HotUpdate]" + step);
        if (isStarted)
            return VeltTask.Completed;
        ZDebug.LogError($"[HotUpdate]{step} - {problem}");
        return Repeat(NotStarted);
    }

    async VeltTask RestoreCode()
    {
        ZDebug.LogProduct("[HotUpdate]RestoreCode");
        // The check runs even when a restore is forced, since it stands first in the condition.
        // Only whole code without that force skips the restore.
        if (await VerifyCode() && !_forceVerifyCodeUpdate)
        {
            await GoNextStage(false, false);
            return;
        }
        ZDebug.LogProduct("[HotUpdate]RestoreCode - PorpexPlugin.RestoreResources!");
        await Ask(PorpexPlugin.RestoreResources(), "RestoreCode", "Restore failed");
    }

    /// <summary>
    /// A missing list and a damaged file both give false, and either one leads RestoreCode to load
    /// the code again.
    /// </summary>
    async VeltTask<bool> VerifyCode()
    {
        ZDebug.LogProduct("[HotUpdate]VerifyCode");
        // The list stays open until the awaited check has finished with it.
        using var meta = OpenMeta(PorpexPlugin.DownloadPath, "VerifyCode");
        if (meta == null)
            return false;
        var isWhole = await ResourcesMetaHelper.VerifyResources(PorpexPlugin.DownloadPath, meta, true, ShowCheck);
        if (!isWhole)
            ZDebug.LogError("[HotUpdate]VerifyCode - Verify failed");
        return isWhole;
    }

    /// <summary>
    /// An event cannot await its handler, so the decision runs on by itself and the plugin hears of
    /// it through ContinueUpdate.
    /// </summary>
    void PorpexPlugin_OnNewVersion(object? sender, NewVersionArgs e) => Decide(e).Forget();

    async VeltTask Decide(NewVersionArgs e)
    {
        ZDebug.LogProduct($"[HotUpdate]PorpexPlugin_OnNewVersion - Stage:{_currentStage} Version:{e.Version}");
        _porpexDownloadProgress = 0;
        switch (_currentPurpose)
        {
            case Purpose.FetchNewVersion:
                _updateArgs = new(true, true, e.Version, e.IsForce);
                // The finding is stored before the refusal, because the completion ends the check
                // only if _updateArgs is set.
                e.ContinueUpdate(false);
                break;
            case Purpose.Restore:
                // A version such as 2.3.1 is taken without a question, while 2.3.11 or a missing
                // version needs the player's consent.
                if (e.Version?.EndsWith(".1", StringComparison.Ordinal) == true || await MayRepair())
                {
                    await AwaitStorage(e.Size, "PorpexPlugin_OnNewVersion");
                    e.ContinueUpdate(true);
                }
                else
                    Decline(e, true);
                break;
            default:
                await DecideUpdate(e);
                break;
        }
    }

    async VeltTask DecideUpdate(NewVersionArgs e)
    {
        var isProgram = _currentStage == Stage.UpdateApp;
        if (isProgram || _currentStage == Stage.UpdateCode)
        {
            ZReport.ReportEvent(isProgram ? Event.GameUpdateChecked : Event.CodeUpdateChecked);
            // Remembered for the bar of the resources, which later starts where the patches ended.
            // A new program brings no patches to count.
            _codeUpdateSize = isProgram ? 0 : e.Size;
        }
        // FetchResource has measured the resources before the code stage, so one offer covers
        // both: 30 MB of patches and 70 MB of resources are offered as 100 MB.
        var total = e.Size + _resourceSize;
        if (_currentStage == Stage.RestoreCode)
        {
            if (!await MayRepair())
            {
                Decline(e, true);
                return;
            }
        }
        else if (isProgram || total != 0)
        {
            // Yes and No differ by version here: refusing a forced one ends the run, refusing any
            // other only skips it. Code with nothing at all to load does not get this far and is
            // taken without asking.
            if (!await ShowAlert(Language.GetText("UPDATE_TITLE"), OfferText(e, total), Language.GetText("YES_BTN"), Language.GetText("NO_BTN")))
            {
                Decline(e, e.IsForce);
                return;
            }
            // The offer has told of the resources too.
            _isDownloadAlerted |= !isProgram;
        }
        // A fifth is demanded on top, so 500 MB need 600 MB of free space. A version from the
        // store is not measured.
        if (!e.IsAppStoreVersion)
            await AwaitStorage(total + total / 5, "PorpexPlugin_OnNewVersion");
        ZReport.ReportEvent(isProgram ? Event.WillUpdatingGame : Event.WillUpdatingCode);
        // The store's page ends the program. If there is none, an old program must not go on.
        _shouldCancelUpdate |= e is { IsForce: true, IsAppStoreVersion: true };
        e.ContinueUpdate(true);
    }

    static string OfferText(NewVersionArgs e, ulong total)
    {
        var key = !e.IsAppStoreVersion ? "NEW_UPDATE_WITH_SIZE_MSG" : Application.Platform switch
        {
            PlatformKind.IPhone => "NEW_UPDATE_APP_STORE_MSG",
            PlatformKind.Android => "NEW_UPDATE_GOOGLE_PLAY_MSG",
            _ => "NEW_UPDATE_WITH_SIZE_MSG",
        };
        return string.Format(CultureInfo.InvariantCulture, Language.GetText(key), e.Version, SizeText(total));
    }

    /// <summary>
    /// The flag is set before the plugin is answered, since the completion that follows reads it.
    /// It is assigned, not added, so a refusal that does not end the run also clears an earlier
    /// true.
    /// </summary>
    void Decline(NewVersionArgs e, bool endsRun)
    {
        _shouldCancelUpdate = endsRun;
        e.ContinueUpdate(false);
    }

    void PorpexPlugin_OnProgressChanged(object? sender, ProgressArgs e) => ShowProgress(e).Forget();

    async VeltTask ShowProgress(ProgressArgs e)
    {
        if (_currentPurpose == Purpose.FetchNewVersion)
            return;
        var isUpdate = _currentPurpose == Purpose.Update;
        var key = Language.GetText(e.Message);
        if (!e.IsDownloading)
        {
            // In an update the bar stays where the last download left it while other work goes on;
            // elsewhere that work moves the bar itself.
            if (!isUpdate)
                _porpexDownloadProgress = Share(e.CurrentSize, e.TotalSize);
            var sizes = string.Create(CultureInfo.InvariantCulture, $"{(double)(e.CurrentSize / MB):F2}MB/{(double)(e.TotalSize / MB):F2}MB");
            UpdaterUI.ShowProgressBar(true, key.Replace("{0}", sizes), _porpexDownloadProgress, "");
            return;
        }
        // Code and resources share a bar.
        var total = isUpdate ? e.TotalSize + _resourceSize : e.TotalSize;
        // With 30 MB of patches and 70 MB of resources the bar stands at 0.3 when the patches are
        // in. The marks reported below measure the patches alone and reach 1 at that point.
        _porpexDownloadProgress = Share(e.CurrentSize, total);
        var text = key.Replace("{0}", PairText(e.CurrentSize, total));
        ReportProgress(Share(e.CurrentSize, e.TotalSize));
        UpdaterUI.ShowProgressBar(true, SpeedText(text, e.Speed), _porpexDownloadProgress, "");
        if (!HasComeToCarrier())
            return;
        // Loading stops before the question appears, so nothing more comes over the carrier's
        // network while the player thinks. The bar is drawn again without a speed.
        PorpexPlugin.Pause();
        UpdaterUI.ShowProgressBar(true, text, _porpexDownloadProgress, "");
        if (await MayUseCarrier())
        {
            PorpexPlugin.Resume();
            return;
        }
        // Must be set before Stop, so that the completion finds it and ends the run instead of
        // starting the next stage.
        _shouldCancelUpdate = true;
        PorpexPlugin.Stop();
    }

    void PorpexPlugin_OnError(object? sender, MessageArgs e)
    {
        ZDebug.LogError($"[HotUpdate]PorpexPlugin_OnError - Stage:{_currentStage} Code:{e.Code} Msg:{e.Message}");
        if (_currentPurpose == Purpose.FetchNewVersion)
        {
            // An earlier finding is kept; only a check without one is noted as failed. Nobody is
            // asked, and the plugin is told not to try again.
            _updateArgs ??= new(false, false, null, false);
            e.Retry(false);
            return;
        }
        UpdaterUI.ShowConfirmBox(Language.GetText("ERROR_TITLE"), ErrorText(e.Code), Language.GetText("CONFIRM_BTN"), () =>
        {
            UpdaterUI.CloseDialog();
            e.Retry(true);
        });
    }

    /// <summary>
    /// A code other than zero is only logged here and does not hold the run back. What ends it is
    /// the flag of a refusal or, in a check, a finding in _updateArgs; without either the next
    /// stage begins.
    /// </summary>
    void PorpexPlugin_OnCompleted(object? sender, CompleteArgs e)
    {
        if (e.Code == 0)
        {
            ZDebug.LogProduct($"[HotUpdate]PorpexPlugin_OnCompleted - Stage:{_currentStage} isComplete:{e.IsComplete} code:{e.Code} ShouldCancelHotupdate:{_shouldCancelUpdate}");
            GameContext.SetupVersion();
        }
        else
            ZDebug.LogError($"[HotUpdate]PorpexPlugin_OnCompleted - Stage:{_currentStage} isComplete:{e.IsComplete} code:{e.Code}");
        // The run may be over.
        if (_currentStage != Stage.None)
            GoNextStage(false, _shouldCancelUpdate || _currentPurpose == Purpose.FetchNewVersion && _updateArgs != null).Forget();
    }
}
