/*
 * Stands in for a voice engine where there is no sound: joining, quitting and reporting succeed,
 * while recording, file transfer and playing are refused. Calls that have an outcome to tell queue
 * it with Later, and Poll hands it to the listeners, so callers see the same order of events as
 * with a real engine. The remaining calls accept their arguments and change nothing.
 */
using static nimbra_voice.NimbraVoiceCode;

namespace nimbra_voice;

/// <summary>A voice engine without a microphone, whose rooms hold nobody but the player.</summary>
sealed class SilentVoice : INimbraVoice
{
    /// <summary>
    /// OnlyMember is the number the player gets in any room.
    /// </summary>
    const int Done = 0, Refused = 1, OnlyMember = 1;

    /// <summary>
    /// A plain queue without a lock, so the calls and Poll must come from one thread.
    /// </summary>
    readonly Queue<Action> notices = new();

    public event Action<NimbraVoiceCode, string, int>? OnJoinRoomComplete;
    public event Action<NimbraVoiceCode, string, int>? OnQuitRoomComplete;
    public event Action<NimbraVoiceCode>? OnApplyMessageKeyComplete;
    public event Action<NimbraVoiceCode, string>? OnReportPlayer;
    public event Action<NimbraVoiceEvent, string>? OnEvent;

    // Nobody else comes, speaks or records.
    public event Action<NimbraVoiceCode, string, int, string>? OnRoomMemberInfo { add { } remove { } }
    /// <summary>
    /// Empty accessors keep no handler, so subscribing is allowed but has no effect.
    /// </summary>
    public event Action<NimbraVoiceCode, int, int, string, string, string, int, string>? OnRSTS { add { } remove { } }
    public event Action<NimbraVoiceCode, string, string>? OnUploadReccordFileComplete { add { } remove { } }
    public event Action<NimbraVoiceCode, string, string>? OnDownloadRecordFileComplete { add { } remove { } }
    public event Action<NimbraVoiceCode, string>? OnPlayRecordFilComplete { add { } remove { } }
    public event Action<NimbraVoiceCode, string, string, string>? OnSTTReport { add { } remove { } }
    public event Action<int>? OnMicState { add { } remove { } }
    public event Action<NimbraVoiceCode, string, int>? OnStatusUpdate { add { } remove { } }

    public int ApplyMessageKey(int timeout) => Later(() => OnApplyMessageKeyComplete?.Invoke(VX_ON_MESSAGE_KEY_APPLIED_SUCC));
    /// <summary>
    /// No room is remembered: joining twice tells success twice, and the timeout plays no part.
    /// </summary>
    public int JoinTeamRoom(string room, int timeout) => Later(() => OnJoinRoomComplete?.Invoke(VX_ON_JOINROOM_SUCC, room, OnlyMember));
    /// <summary>
    /// Succeeds without an earlier join as well, with the same member number.
    /// </summary>
    public int QuitRoom(string room, int timeout) => Later(() => OnQuitRoomComplete?.Invoke(VX_ON_QUITROOM_SUCC, room, OnlyMember));
    public int ReportPlayer(string[]? openIds, int count, string info) => Later(() => OnReportPlayer?.Invoke(VX_ON_REPORT_SUCC, info));
    /// <summary>
    /// Returns success like the other queued calls; that there is no microphone is told by the
    /// event at the next poll.
    /// </summary>
    public int OpenMic() => Later(() => OnEvent?.Invoke(NimbraVoiceEvent.EVENT_MIC_STATE_OPEN_ERR, ""));

    public int Poll()
    {
        // The count is taken before the first notice runs. With two waiting, of which the first
        // queues another, two run and the third stays for the next poll. A handler that calls back
        // at each notice could otherwise keep the loop going forever.
        for (var left = notices.Count; left > 0; left--)
            notices.Dequeue()();
        return Done;
    }

    public int TestMic() => Refused;
    /// <summary>
    /// This and the three file calls below queue no notice, so the return value is all a caller
    /// learns.
    /// </summary>
    public int RSTSStartRecording(SpeechLanguageType source, SpeechLanguageType[] targets, int count, SpeechTranslateType kind, int timeout, string path, string sourceText) => Refused;
    public int UploadRecordedFile(string path, int timeout) => Refused;
    public int DownloadRecordedFile(string id, string path, int timeout) => Refused;
    public int PlayRecordedFile(string path) => Refused;

    public int SetAppInfo(string id, string key, string openId) => Done;
    public int SetServerInfo(string url, string fallback) => Done;
    public int Init() => Done;
    public int SetMode(NimbraVoiceMode mode) => Done;
    public int Pause() => Done;
    public int Resume() => Done;
    public int CloseMic() => Done;
    public int OpenSpeaker() => Done;
    public int CloseSpeaker() => Done;
    public int GetMicState() => 0;
    public int IsSpeaking() => 0;
    public int SetSpeakerVolume(int level) => Done;
    public int SetMicVolume(int level) => Done;
    /// <summary>
    /// Leaves both arrays as they are, so a caller reads back what he put in.
    /// </summary>
    public int GetFileParam(string path, int[] bytes, float[] seconds) => Done;
    public int StopPlayFile() => Done;
    public int EnableMultiRoom(bool on) => Done;
    public int EnableCivilVoice(bool on) => Done;
    public int EnableCivilFile(bool on) => Done;
    public int EnableReportALLAbroad(bool on) => Done;
    public int SetReportBufferTime(int seconds) => Done;
    public int EnableRoomMicrophone(string room, bool on) => Done;
    public int EnableRoomSpeaker(string room, bool on) => Done;
    public int ForbidMemberVoice(int member, bool on, string room) => Done;
    /// <summary>
    /// No OnRSTS follows, unlike in RoomVoice, so nobody should wait for one after this.
    /// </summary>
    public int RSTSStopRecording() => Done;

    /// <summary>
    /// Puts the notice off to Poll, so that no handler runs inside the call that caused it.
    /// </summary>
    int Later(Action notice)
    {
        notices.Enqueue(notice);
        return Done;
    }
}
