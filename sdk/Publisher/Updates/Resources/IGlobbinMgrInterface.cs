namespace Nimbra.Globbin;

/// <summary>The resource core, made ready for the plugin. All ones is no file and no task.</summary>
public interface IGlobbinMgrInterface
{
    bool InitResManager(GlobbinConfig? config, IGlobbinCallBack? cb);
    void UnInitResManager();

    /// <summary>Once a frame.</summary>
    void Update();

    ulong GetFileId(string filePath);
    ulong GetFileSizeCompressed(ulong fileId);
    ulong GetFileSizeDownloaded(ulong fileId);
    ulong StartRestoreFiles(uint priority);
    bool RemoveTask(ulong taskId);
    double GetCurrentSpeed();
    ulong DownloadBatchList(List<string>? lst, bool forceSync, uint priority);
    bool PauseTask(ulong taskId);
    bool ResumeTask(ulong taskId);
}
