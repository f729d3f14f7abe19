/*
 * Measures, loads, repairs and restores the resource files through GlobbinPlugin, guided by a list
 * that is itself downloaded. A stage method may run several times: if the service is not ready or
 * the list is missing, it starts that work and returns, and the completion handler begins the same
 * stage again. Once files are to be loaded, Follow attaches the handlers, and Task_OnCompleted
 * decides between going on, ending and repeating. The sizes in _resourceSize and _codeUpdateSize
 * join patches and resources in one bar.
 */
using DAraz;
using Halvor.Plugins.DownloadResources;
using Halvor.Plugins.Globbin;
using Orvex;
using VeltEngine;
using ZResource;

namespace Halvor.Plugins.HotUpdate;

// Single files, which the publisher's list names.
partial class HotUpdatePlugin
{
    /// <summary>
    /// One name serves for the download, for opening the local copy and for sparing it when the
    /// folder is cleaned.
    /// </summary>
    const string MetaName = "resources.meta3";

    /// <summary>If it is not, the stage begins again when it is.</summary>
    async VeltTask<bool> IsServiceReady(bool supportRestore = false)
    {
        if (GlobbinPlugin.IsGlobbinServicesInited)
            return true;
        GlobbinPlugin.AutoInitAndUninitGlobbinServices = false;
        // Taking the handlers off first keeps each attached once, even if an earlier start never
        // completed. Taking off one that is not attached does nothing.
        GlobbinPlugin.OnInitProgressChanged -= GlobbinPlugin_OnInitProgressChanged;
        GlobbinPlugin.OnInitCompleted -= GlobbinPlugin_OnInitCompleted;
        GlobbinPlugin.OnInitProgressChanged += GlobbinPlugin_OnInitProgressChanged;
        GlobbinPlugin.OnInitCompleted += GlobbinPlugin_OnInitCompleted;
        // True means only that the start is under way, so the caller still gets false and must
        // return. GlobbinPlugin_OnInitCompleted then begins the stage again.
        if (GlobbinPlugin.InitGlobbinService(supportRestore, 0, 0, 0))
            return false;
        const string problem = "[HotUpdate]InitGlobbinPlugin - InitGlobbinService failed";
        ZDebug.LogError(problem);
        ReportError(problem, "");
        // Repeat has already begun the stage anew or ended the check, so the caller must not go on
        // with its own pass. That is why false follows.
        await Repeat(NotStarted);
        return false;
    }

    void GlobbinPlugin_OnInitProgressChanged(object? sender, ResourceDownloadProgressArgs e)
    {
        if (_currentPurpose != Purpose.FetchNewVersion)
            UpdaterUI.ShowProgressBar(true, Language.GetText("DOWNLOAD_INIT"), e.Progress, "");
    }

    void GlobbinPlugin_OnInitCompleted(object? sender, ResourceDownloadCompletedArgs e)
    {
        // Both handlers come off whatever the outcome, as the next call of IsServiceReady attaches
        // them again.
        GlobbinPlugin.OnInitProgressChanged -= GlobbinPlugin_OnInitProgressChanged;
        GlobbinPlugin.OnInitCompleted -= GlobbinPlugin_OnInitCompleted;
        if (!e.IsCompleted)
            ZDebug.LogError($"[HotUpdate]GlobbinPlugin_OnInitComplate - isSuccess: {e.IsCompleted} Code:{e.Code} Stage:{_currentStage}");
        // The run may have ended while the service was starting; then there is no stage to begin
        // again.
        if (_currentStage != Stage.None)
            (e.IsCompleted ? GoNextStage(true, false) : Repeat(e.Code)).Forget();
    }

    /// <summary>
    /// Once a list has been loaded, each further call means that it was of no use. The first such
    /// call passes silently; from the second on the player confirms an error before the next try.
    /// Until a list has come, the counter does not move.
    /// </summary>
    async VeltTask DownloadResourcesMeta(bool force)
    {
        // One that is refused again and again is no accident.
        if (_isResourceMetaDownloaded && ++_refusedLists > 1)
            await ShowError(NotStarted);
        ZDebug.LogProduct($"[HotUpdate]DownloadResourcesMeta - force:{force}");
        if (GlobbinPlugin.DownloadResources([MetaName], force, "DOWNLOAD_PACKAGE_A_META") is not { } task)
        {
            ZDebug.LogError("[HotUpdate]DownloadResourcesMeta - downloadMetaTask is null");
            await Repeat(NotStarted);
            return;
        }
        // The stage goes on from the handler, which begins it again now that the list is there.
        task.OnCompleted += DownloadMetaTask_OnCompleted;
    }

    void DownloadMetaTask_OnCompleted(object? sender, ResourceDownloadCompletedArgs e)
    {
        if (e.Code != 0)
            ZDebug.LogError($"[HotUpdate]DownloadMetaTask_OnCompleted - isComplete: {e.IsCompleted} Code:{e.Code} Stage:{_currentStage}");
        // Once true it stays true, even if a later download of the list fails.
        _isResourceMetaDownloaded |= e.IsCompleted;
        if (_currentStage != Stage.None)
            (e.IsCompleted ? GoNextStage(true, false) : Repeat(e.Code)).Forget();
    }

    /// <summary>Null when there is no list that can be trusted.</summary>
    static async VeltTask<List<string>?> GetResources(bool onlyInvliadResources)
    {
        ZDebug.LogProduct($"[HotUpdate]GetResources - onlyInvliadResources:{onlyInvliadResources}");
        // The stream is closed when this method returns, so it no longer holds the file when a
        // caller loads a new list.
        using var meta = OpenMeta(GlobbinPlugin.DownloadPath, "GetResources");
        if (meta == null)
            return null;
        // The full list is only read, while the search for damaged files checks them against it
        // and shows its progress. Null means an unusable list in both cases, an empty result does
        // not.
        var files = onlyInvliadResources ? await ResourcesMetaHelper.GetInvalidResources(GlobbinPlugin.DownloadPath, meta, true, ShowCheck) : ResourcesMetaHelper.GetResources(meta);
        if (files == null)
            ZDebug.LogError("[HotUpdate]GetResources - Invalid resources mate");
        return files;
    }

    /// <summary>Finds out how much there is to load, before the player is asked for anything.</summary>
    async VeltTask FetchResource()
    {
        ZDebug.LogProduct("[HotUpdate]FetchResources");
        if (!await IsServiceReady())
            return;
        // The flag is asked first: a list left on the disk by an earlier run does not count, and a
        // fresh one is loaded. The second pass then comes through here with it.
        if (!_isResourceMetaDownloaded || await GetResources(false) is not { } files)
        {
            await DownloadResourcesMeta(true);
            return;
        }
        ZDebug.LogProduct($"[HotUpdate]FetchResources - Resources list length:{files.Count}");
        // Used twice later: in the offer of the code update and for the shared bar.
        _resourceSize = GlobbinPlugin.GetSize(files);
        ZDebug.LogProduct($"[HotUpdate]FetchResources - Resources size:{_resourceSize}");
        await GoNextStage(false, false);
    }

    /// <summary>A newer list is news enough.</summary>
    async VeltTask FetchResourceMeta()
    {
        ZDebug.LogProduct("[HotUpdate]FetchResourceMeta");
        if (!await IsServiceReady())
            return;
        // A size other than zero means that the list itself would have to be loaded. That is
        // stored as a finding and ends the check; zero lets it go on to its regular end.
        var size = GlobbinPlugin.GetSize([MetaName]);
        ZDebug.LogProduct($"[HotUpdate]FetchResourceMeta - Resources size:{size}");
        if (size != 0)
            _updateArgs = new(true, true, null, true);
        await GoNextStage(false, size != 0);
    }

    async VeltTask DownloadResources()
    {
        ZDebug.LogProduct("[HotUpdate]DownloadResources");
        if (!await IsServiceReady())
            return;
        if (await GetResources(false) is not { } files)
        {
            await DownloadResourcesMeta(true);
            return;
        }
        ZDebug.LogProduct($"[HotUpdate]DownloadResources - Resources list length:{files.Count}");
        var size = files.Count == 0 ? 0 : GlobbinPlugin.GetSize(files);
        ZDebug.LogProduct($"[HotUpdate]DownloadResources - Resources size:{size}");
        // Nothing to load needs neither a question nor a task, so the stage is done at once.
        if (size == 0)
        {
            await GoNextStage(false, false);
            return;
        }
        // The offer of the code update may have asked already. A Yes is kept, so a stage that
        // begins again after an error does not ask twice; a No ends the run below.
        if (!_isDownloadAlerted)
            _isDownloadAlerted = await ShowAlert(Language.GetText("DOWNLOAD_TITLE"), Fill("DOWNLOAD_MSG_WITH_SIZE", SizeText(size)), Language.GetText("YES_BTN"), Language.GetText("NO_BTN"));
        if (!_isDownloadAlerted)
        {
            await GoNextStage(false, true);
            return;
        }
        // A fifth more than the download is demanded, as for the code.
        await AwaitStorage(size + size / 5, "DownloadResources");
        await Follow(GlobbinPlugin.DownloadResources(files, false, "DOWNALOAD_PACKAGE_A_RES"), "DownloadResources");
    }

    async VeltTask FixResources()
    {
        ZDebug.LogProduct("[HotUpdate]FixResources");
        if (!await IsServiceReady())
            return;
        // Null and empty part ways here: without a usable list a new one is loaded, while an empty
        // result means that no file is damaged.
        if (await GetResources(true) is not { } damaged)
        {
            ZDebug.LogError("[HotUpdate]FixResources - Get invalid resources failed.");
            await DownloadResourcesMeta(true);
            return;
        }
        if (damaged.Count == 0)
        {
            await GoNextStage(false, false);
            return;
        }
        if (!await MayRepair())
        {
            End(false);
            return;
        }
        // With zero, ShowProgress takes the task's own sizes. The size announced for the update
        // says nothing about a repair.
        _resourceSize = 0;
        await Follow(GlobbinPlugin.DownloadResources(damaged, true, "FIX_PACKAGE_A"), "FixResources");
    }

    async VeltTask RestoreResources()
    {
        ZDebug.LogProduct("[HotUpdate]ResotreRessources");
        // Asked before the service starts, since a restore does not depend on damage being found.
        // MayRepair remembers a Yes, so the second pass after the start does not ask again.
        if (!await MayRepair())
        {
            End(false);
            return;
        }
        if (!await IsServiceReady(true))
            return;
        _resourceSize = 0;
        await Follow(GlobbinPlugin.RestoreResources("RESTORE_RES"), "ResotreRessources");
    }

    /// <summary>Files that the server does not know must not lock players out: then the run goes on.</summary>
    VeltTask Follow(ResourceDownloadTask? task, string step)
    {
        // A new task begins at zero, and the old maximum would hide its progress.
        _maxGlobbinTaskProgress = 0;
        if (task == null)
        {
            ZDebug.LogError($"[HotUpdate]{step} - Create download task failed");
            return GoNextStage(false, false);
        }
        task.OnProgressChanged += Task_OnProgressChanged;
        task.OnCompleted += Task_OnCompleted;
        return VeltTask.Completed;
    }

    void Task_OnProgressChanged(object? sender, ResourceDownloadProgressArgs e) => ShowProgress((ResourceDownloadTask)sender!, e).Forget();

    async VeltTask ShowProgress(ResourceDownloadTask task, ResourceDownloadProgressArgs e)
    {
        var (current, total) = (e.CurrentSize, e.TotalSize);
        // With 70 MB of resources and 30 MB of patches, 100 MB were announced. At the start 70 MB
        // remain and the bar shows 30 of 100; with 35 MB loaded it shows 65 of 100.
        if (_resourceSize != 0)
        {
            // The bar goes on where that of the code's patches ended.
            var (announced, remaining) = (_resourceSize + _codeUpdateSize, total - current);
            // The sizes have no sign, so subtracting more than was announced would wrap to a huge
            // number. Such an event is passed over.
            if (announced < remaining)
                return;
            (current, total) = (announced - remaining, announced);
        }
        if (total == 0)
            ZDebug.LogError("[HotUpdate]Task_OnProgressChanged - Skip! Total size 0");
        // A task without any size counts as finished, where Share would give zero.
        var progress = total == 0 ? 1 : Share(current, total);
        // Keeps the bar from jumping back. After 0.50 a value of 0.48 is dropped, but 0.495 is
        // within the tolerance, is drawn and becomes the new maximum.
        if (progress + 0.01 <= _maxGlobbinTaskProgress)
            return;
        _maxGlobbinTaskProgress = progress;
        var text = Fill("DOWNLOAD_PROGRESS_MSG", PairText(current, total));
        var isDownloading = task.Status == ResourceDownloadTaskStatus.Downloading;
        UpdaterUI.ShowProgressBar(true, isDownloading ? SpeedText(text, GlobbinPlugin.Speed) : text, progress, "");
        if (isDownloading && HasComeToCarrier())
        {
            task.Pause();
            UpdaterUI.ShowProgressBar(true, text, progress, "");
            if (!await MayUseCarrier())
            {
                // Set before Stop, because Task_OnCompleted reads it to tell a refusal from a
                // failure.
                _shouldCancelUpdate = true;
                task.Stop();
                return;
            }
            task.Resume();
        }
        // The marks follow the task's own progress, not the bar that includes the patches.
        ReportProgress(e.Progress);
    }

    void Task_OnCompleted(object? sender, ResourceDownloadCompletedArgs e)
    {
        _maxGlobbinTaskProgress = 0;
        if (e.Code != 0)
            ZDebug.LogError($"[HotUpdate]Task_OnCompleted - isComplete: {e.IsCompleted} Code:{e.Code} Stage:{_currentStage}");
        // A finished task leads to the next stage. An unfinished one ends the run if the player
        // refused the carrier's network, and otherwise shows the error and begins the stage again.
        if (_currentStage != Stage.None)
            (e.IsCompleted ? GoNextStage(false, false) : _shouldCancelUpdate ? GoNextStage(false, true) : Repeat(e.Code)).Forget();
    }
}
