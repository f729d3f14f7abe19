using QMRSMobile;

namespace VeltEngine.Platform;

/// <summary>Brings single files of the publisher's list. It calls back only while it is polled.</summary>
public interface IGlobbinCore
{
    /// <summary>No file and no task has this number.</summary>
    const ulong None = ulong.MaxValue;

    /// <summary>Bytes in a second.</summary>
    double Speed { get; }

    /// <summary>False for a configuration that it cannot read.</summary>
    bool Init(GlobbinCallBacks tell, string configuration);

    ulong FindFile(string path);
    ulong SizeOf(ulong file);

    /// <summary>How much of it is there already.</summary>
    ulong LoadedOf(ulong file);

    /// <summary>Begins a new list of files.</summary>
    void BeginBatch();

    bool AddToBatch(ulong file);

    /// <param name="isForced">Also files that are there.</param>
    /// <returns>The task's number.</returns>
    ulong DownloadBatch(bool isForced, uint priority);

    /// <summary>Checks every byte of all files, and brings those that are damaged.</summary>
    ulong Restore(uint priority);

    bool Pause(ulong task);
    bool Resume(ulong task);
    bool Remove(ulong task);
    void Poll();
    void End();
}
