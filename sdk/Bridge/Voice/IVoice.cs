/*
 * Declares voice rooms, control of microphone and speaker, and recorded messages. The bool that a
 * call such as JoinRoom returns is separate from the outcome that its event carries in IsSucc. A
 * recorded message passes from StopRecording, which gives a path, to UploadRecord, whose event
 * gives a file ID; DownloadRecord takes that ID, and its event gives a path for PlaybackRecording.
 */
namespace Halvor.Plugins;

/// <summary>Players who talk to each other, and messages that they record. Capability "Voice".</summary>
public interface IVoice
{
    event EventHandler<VoiceEventArgs>? OnInited;

    bool Init(string openID);
    /// <summary>
    /// A plugin that does not implement this ignores the address.
    /// </summary>
    void SetServerInfo(string url) { }

    event EventHandler<RoomEventArgs>? OnJoinRoom;
    event EventHandler<RoomEventArgs>? OnQuitRoom;
    event EventHandler<RoomEventArgs>? OnMemberJoinRoom;
    event EventHandler<RoomEventArgs>? OnMemberQuitRoom;
    event EventHandler<RoomEventArgs>? OnMemberOpenMic;
    event EventHandler<RoomEventArgs>? OnMemberCloseMic;
    event EventHandler<RoomEventArgs>? OnRoomOffline;
    event EventHandler<ReportPlayerArgs>? OnReportPlayer;

    /// <param name="timeout">In milliseconds.</param>
    bool JoinRoom(string roomName, int timeout);

    bool QuitRoom(string roomName, int timeout);
    void ReportPlayer(string[] players, string msg);
    bool OpenMic();
    void CloseMic();
    bool OpenSpeaker();
    void CloseSpeaker();
    /// <summary>
    /// Members are named by number here, as in RoomEventArgs, but by text in ReportPlayer.
    /// </summary>
    void BlockPlayerVoice(int memberID, bool isBlock, string roomName);
    float SpeakerVolume { get; set; }
    float MicVolume { get; set; }
    bool IsSpeaking();

    event EventHandler<UploadRecordEventArgs>? OnRecordUploaded;
    event EventHandler<DownloadRecordEventArgs>? OnRecordDownloaded;
    event EventHandler<PlayBackRecordEventArgs>? OnPlaybackRecordStoped;
    event EventHandler<bool>? OnOpenMicResult;

    /// <param name="onStarted">Hears whether the recording has begun.</param>
    void StartRecording(Action<bool>? onStarted);

    /// <returns>The path of what was recorded.</returns>
    string? StopRecording();

    bool UploadRecord(string path, int timeout);
    bool DownloadRecord(string fileID);
    bool PlaybackRecording(string path);
    void StopPlayback();
    float GetRecordDuration(string path);

    /// <summary>Whether there is a microphone.</summary>
    bool IsMicEnable();
}
