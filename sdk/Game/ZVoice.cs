using System.Reflection;
using Halvor.Plugins;

namespace Orvex.SDK.Wrap;

/// <summary>Talk between players, for scripts: what happens comes to them as events. Without a plugin nothing does.</summary>
public static class ZVoice
{
    const string Capability = "Voice";
    const int Timeout = 5000;

    static IVoice? _plugin;
    static bool? _isSupportSetServerInfo;
    static MethodInfo? _setServerInfoMethod;

    public static float SpeakerVolume
    {
        get => _plugin?.SpeakerVolume ?? 0;
        set => _plugin?.SpeakerVolume = value;
    }

    public static float MicVolume
    {
        get => _plugin?.MicVolume ?? 0;
        set => _plugin?.MicVolume = value;
    }

    /// <param name="openID">By which the server knows the player.</param>
    public static bool Init(string openID)
    {
        if (_plugin == null && Plugins.GetPlugin(Capability) is { } found)
            Listen(_plugin = (IVoice)found);
        return _plugin?.Init(openID) ?? true;
    }

    public static bool JoinRoom(string roomName) => _plugin?.JoinRoom(roomName, Timeout) ?? true;
    public static bool QuitRoot(string roomName) => _plugin?.QuitRoom(roomName, Timeout) ?? true;
    public static bool IsSpeaking() => _plugin?.IsSpeaking() ?? false;
    public static bool OpenMic() => _plugin?.OpenMic() ?? true;
    public static void CloseMic() => _plugin?.CloseMic();
    public static bool OpenSpeaker() => _plugin?.OpenSpeaker() ?? true;
    public static void CloseSpeaker() => _plugin?.CloseSpeaker();

    /// <summary>Whether there is a microphone, open or not.</summary>
    public static bool IsMicOpend() => IsMicEnable();

    public static bool IsMicEnable() => _plugin?.IsMicEnable() ?? false;
    public static void BlockPlayerVoice(int memberID, bool isBlock, string roomName) => _plugin?.BlockPlayerVoice(memberID, isBlock, roomName);
    public static void StartRecording(Action<bool>? callback) => _plugin?.StartRecording(callback);
    public static string? StopRecording() => _plugin?.StopRecording();
    public static bool UploadRecord(string path) => _plugin?.UploadRecord(path, Timeout) ?? true;
    public static bool DownloadRecord(string fileID) => _plugin?.DownloadRecord(fileID) ?? true;
    public static bool PlaybackRecording(string path) => _plugin?.PlaybackRecording(path) ?? true;
    public static void StopPlayback() => _plugin?.StopPlayback();
    public static float GetRecordDuration(string path) => _plugin?.GetRecordDuration(path) ?? 0;
    public static void ReportPlayer(string[] players, string msg) => _plugin?.ReportPlayer(players, msg);

    /// <summary>Only some plugins can be sent to another server.</summary>
    public static void SetServerInfo(string url)
    {
        if (_plugin == null)
            return;
        if (_isSupportSetServerInfo == null)
        {
            _setServerInfoMethod = _plugin.GetType().GetMethod("SetServerInfo", [typeof(string)]);
            _isSupportSetServerInfo = _setServerInfoMethod != null;
        }
        _setServerInfoMethod?.Invoke(_plugin, [url]);
    }

    static void Listen(IVoice plugin)
    {
        plugin.OnJoinRoom += (_, e) => Tell("Voice_JoinRoom", e);
        plugin.OnQuitRoom += (_, e) => Tell("Voice_QuitRoom", e);
        plugin.OnMemberCloseMic += (_, e) => Tell("Voice_MemberCloseMic", e);
        plugin.OnMemberOpenMic += (_, e) => Tell("Voice_MemberOpenMic", e);
        plugin.OnMemberJoinRoom += (_, e) => Tell("Voice_MemberJoinRoom", e);
        plugin.OnMemberQuitRoom += (_, e) => Tell("Voice_MemberQuitRoom", e);
        plugin.OnInited += (_, e) => CallLuaBridge.SendEvent("Voice_Init", e.IsSucc);
        plugin.OnPlaybackRecordStoped += (_, e) => CallLuaBridge.SendEvent("Voice_PlaybackStoped", e.FilePath);
        plugin.OnRecordUploaded += (_, e) => CallLuaBridge.SendEvent("Voice_RecordUploaded", e.IsSucc, e.Code, e.FileID, e.Text, e.FilePath);
        plugin.OnRecordDownloaded += (_, e) => CallLuaBridge.SendEvent("Voice_RecordDownloaded", e.IsSucc, e.FilePath, e.FileID);
        plugin.OnRoomOffline += (_, e) => Tell("Voice_RoomOffline", e);
        plugin.OnReportPlayer += (_, e) => CallLuaBridge.SendEvent("Voice_ReportPlayer", e.Code, e.Info);
    }

    static void Tell(string what, RoomEventArgs e) => CallLuaBridge.SendEvent(what, e.RoomName, e.MemberID);
}
