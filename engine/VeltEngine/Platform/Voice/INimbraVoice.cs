namespace nimbra_voice;

/// <summary>The publisher's voice engine. 0 is success; what takes longer ends with a notice.</summary>
public interface INimbraVoice : INimbraVoiceExtension, INimbraVoiceNotify
{
    public static class NimbraVoice
    {
        static INimbraVoice? engine;

        /// <summary>Which engine the program talks with, from the next time on that somebody asks for it.</summary>
        public static Func<INimbraVoice> Make
        {
            get;
            set => (field, engine) = (value, null);
        } = static () => new SilentVoice();

        public static INimbraVoice GetEngine() => engine ??= Make();
    }

    int SetAppInfo(string id, string key, string openId);
    int SetServerInfo(string url, string fallback);
    int Init();
    int SetMode(NimbraVoiceMode mode);
    int ApplyMessageKey(int timeout);
    int Poll();
    int Pause();
    int Resume();

    int JoinTeamRoom(string room, int timeout);
    int QuitRoom(string room, int timeout);
    int OpenMic();
    int CloseMic();
    int OpenSpeaker();
    int CloseSpeaker();
    int GetMicState();
    int TestMic();
    int IsSpeaking();
    int SetSpeakerVolume(int level);
    int SetMicVolume(int level);

    int GetFileParam(string path, int[] bytes, float[] seconds);
    int UploadRecordedFile(string path, int timeout);
    int DownloadRecordedFile(string id, string path, int timeout);
    int PlayRecordedFile(string path);
    int StopPlayFile();
}
