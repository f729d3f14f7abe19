using System.Security.Cryptography;
using System.Text;
using DAraz;
using nimbra_voice;
using static nimbra_voice.NimbraVoiceCode;

namespace Halvor.Plugins;

// A spoken message goes out when its text is known too.
partial class VoxloPlugin
{
    const int TransferTimeout = 5000, TextTimeout = 10000;
    const float ShortestSeconds = 1;

    static readonly TimeSpan kept = TimeSpan.FromDays(7);

    readonly string _recordPath, _downloadPath;
    readonly Dictionary<string, Record> sendQueue = [];

    /// <summary>Texts that came before anybody wanted to send the message.</summary>
    readonly Dictionary<string, string> early = [];

    string? _currentReocrding;
    Action<bool>? _openMicCallback;

    public event EventHandler<UploadRecordEventArgs>? OnRecordUploaded;
    public event EventHandler<DownloadRecordEventArgs>? OnRecordDownloaded;
    public event EventHandler<PlayBackRecordEventArgs>? OnPlaybackRecordStoped;

    /// <param name="ID">Null until it has been sent.</param>
    /// <param name="Text">Null until it is known.</param>
    readonly record struct Record(string? ID, string Path, string? Text);

    public void StartRecording(Action<bool>? onStarted)
    {
        if (_currentReocrding != null)
        {
            ZDebug.LogError("[VoxloPlugin]RSTSStartRecording - Aready Started. Path:{0}", _currentReocrding);
            onStarted?.Invoke(true);
            return;
        }
        const SpeechLanguageType english = SpeechLanguageType.SPEECH_LANGUAGE_EN;
        var path = Path.GetFullPath(Path.Combine(_recordPath, $"{DateTime.UtcNow.ToFileTimeUtc()}.voxlo"));
        if (_voxlo == null || !Succeeds(_voxlo.RSTSStartRecording(english, [english], 1, SpeechTranslateType.SPEECH_TRANSLATE_STST, TextTimeout, path, ""), "RSTSStartRecording"))
        {
            onStarted?.Invoke(false);
            return;
        }
        _currentReocrding = path;
        if (_voxlo.GetMicState() == 1)
            onStarted?.Invoke(true);
        else
            _openMicCallback = onStarted;
    }

    /// <returns>Null for what is too short to be a message.</returns>
    public string? StopRecording()
    {
        var isStopped = _voxlo != null && Succeeds(_voxlo.RSTSStopRecording(), "RSTSStopRecording");
        var path = _currentReocrding;
        _currentReocrding = null;
        if (path == null)
        {
            ZDebug.LogError("[VoxloPlugin]RSTSStopRecording - Path is null");
            return null;
        }
        var duration = GetRecordDuration(path);
        if (duration >= ShortestSeconds && isStopped)
            return path;
        ZDebug.LogProduct($"[VoxloPlugin]RSTSStopRecording - Record too shord. Path:{path} Duraton: {duration}");
        Remove(path);
        return null;
    }

    public float GetRecordDuration(string path)
    {
        var seconds = new float[1];
        _voxlo?.GetFileParam(path, new int[1], seconds);
        return seconds[0];
    }

    public bool UploadRecord(string path, int timeout)
    {
        if (string.IsNullOrEmpty(path))
            return false;
        if (!sendQueue.TryAdd(path, new(null, path, null)))
        {
            ZDebug.LogError("[VoxloPlugin]UploadRecord - Is Uploading. file:{0}", path);
            return false;
        }
        if (early.Remove(path, out var text))
            Upload(path, text);
        return true;
    }

    public bool DownloadRecord(string fileID)
    {
        var path = Path.GetFullPath(Path.Combine(_downloadPath, Convert.ToHexString(MD5.HashData(Encoding.UTF8.GetBytes(fileID))) + ".voxlo"));
        if (!File.Exists(path))
            return _voxlo != null && Succeeds(_voxlo.DownloadRecordedFile(fileID, path, TransferTimeout), "DownloadRecordedFile");
        OnRecordDownloaded?.Invoke(this, new(true, fileID, path));
        return true;
    }

    public bool PlaybackRecording(string path) => _voxlo != null && Succeeds(_voxlo.PlayRecordedFile(Path.GetFullPath(path)), "PlayRecord");
    public void StopPlayback() => Succeeds(_voxlo?.StopPlayFile() ?? 0, "StopPlay");

    void OnRSTS(NimbraVoiceCode code, int from, int to, string text, string translated, string id, int duration, string recordFilePath)
    {
        var path = recordFilePath.TrimEnd('\0');
        if (code != VX_ON_ST_SUCC)
            ZDebug.LogError($"[VoxloPlugin]OnRSTS code:0x{(int)code:x} recordFilePath:{path}");
        if (sendQueue.ContainsKey(path))
            Upload(path, text ?? "");
        else if (File.Exists(path))
            early[path] = text ?? "";
    }

    void Upload(string path, string text)
    {
        sendQueue[path] = sendQueue[path] with { Text = text };
        if (!Succeeds(_voxlo!.UploadRecordedFile(path, TransferTimeout), "_voxlo_OnRSTS - Upload"))
            Fail(path, 0);
        else
            EndUpload(path);
    }

    void OnUploadReccordFileComplete(NimbraVoiceCode code, string path, string id)
    {
        if (!sendQueue.TryGetValue(path, out var record))
            return;
        if (code == VX_ON_UPLOAD_RECORD_DONE)
        {
            sendQueue[path] = record with { ID = id };
            EndUpload(path);
            return;
        }
        ZDebug.LogError($"[VoxloPlugin]OnUploadReccordFileCompleteEvent - code:{(int)code:x} filepath:{path} fileid:{id}");
        Fail(path, (int)code);
    }

    void EndUpload(string path)
    {
        if (sendQueue[path] is not { ID: { Length: > 0 } id, Text: { } text })
            return;
        sendQueue.Remove(path);
        OnRecordUploaded?.Invoke(this, new(true, (int)VX_ON_UPLOAD_RECORD_DONE, id, path, text));
    }

    void Fail(string path, int code)
    {
        sendQueue.Remove(path);
        Remove(path);
        OnRecordUploaded?.Invoke(this, new(false, code, null, null, null));
    }

    void OnDownloadRecordFileComplete(NimbraVoiceCode code, string path, string id)
    {
        var isDone = code == VX_ON_DOWNLOAD_RECORD_DONE;
        if (!isDone)
        {
            ZDebug.LogError($"[VoxloPlugin]OnDownloadRecordFileCompleteEvent - code:{code} filepath:{path} fileid:{id}");
            // A part would pass for the whole the next time.
            Remove(path);
        }
        OnRecordDownloaded?.Invoke(this, new(isDone, id, path));
    }

    void OnPlayRecordFilComplete(NimbraVoiceCode code, string path)
    {
        if (code == VX_ON_PLAYFILE_DONE)
            OnPlaybackRecordStoped?.Invoke(this, new(path));
        else
            ZDebug.LogError($"[VoxloPlugin]OnPlayRecordFilCompleteEvent - code:{code} filepath:{path}");
    }

    static void RemoveOld(string folder)
    {
        foreach (var file in Directory.GetFiles(folder))
            if (DateTime.UtcNow - File.GetLastWriteTimeUtc(file) > kept)
                Remove(file);
    }

    static void Remove(string path)
    {
        try
        {
            File.Delete(path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            ZDebug.LogError(e);
        }
    }
}
