using DAraz;
using nimbra_voice;
using static nimbra_voice.NimbraVoiceCode;
using Settings = Orvex.Utility.LocalUserDataManager;

namespace Halvor.Plugins;

partial class VoxloPlugin
{
    const int ReportSeconds = 20;
    const float DefaultVolume = 0.8f;
    const string SpeakerKey = "VOICE_SPEAKER_VOLUME", MicKey = "VOICE_MIC_VOLUME";

    string? _currentRoom;

    public event EventHandler<RoomEventArgs>? OnJoinRoom;
    public event EventHandler<RoomEventArgs>? OnQuitRoom;
    public event EventHandler<RoomEventArgs>? OnMemberJoinRoom;
    public event EventHandler<RoomEventArgs>? OnMemberQuitRoom;
    public event EventHandler<RoomEventArgs>? OnMemberOpenMic;
    public event EventHandler<RoomEventArgs>? OnMemberCloseMic;
    public event EventHandler<RoomEventArgs>? OnRoomOffline;
    public event EventHandler<ReportPlayerArgs>? OnReportPlayer;
    public event EventHandler<bool>? OnOpenMicResult;

    public float SpeakerVolume
    {
        get => Settings.GetFloat(Settings.LocalUserDataType.Device, SpeakerKey, DefaultVolume);
        set => Store(SpeakerKey, value, (int)(value * 100), level => _voxlo?.SetSpeakerVolume(level));
    }

    public float MicVolume
    {
        get => Settings.GetFloat(Settings.LocalUserDataType.Device, MicKey, DefaultVolume);
        set => Store(MicKey, value, (int)(value * 150), level => _voxlo?.SetMicVolume(level));
    }

    public bool JoinRoom(string roomName, int timeout) => _voxlo != null && Succeeds(_voxlo.JoinTeamRoom(roomName, timeout), "JoinTeamRoom - join room " + roomName);

    public bool QuitRoom(string roomName, int timeout) => _voxlo != null && Succeeds(_voxlo.QuitRoom(roomName, timeout), "QuitRoom - quit room " + roomName);

    /// <summary>In the room that was joined last.</summary>
    public bool OpenMic() => HasRoom("OpenMic")
        && Succeeds(_voxlo!.EnableRoomMicrophone(_currentRoom!, true), "OpenMic - enable room microphone") && Succeeds(_voxlo.OpenMic(), "OpenMic");

    /// <inheritdoc cref="OpenMic"/>
    public bool OpenSpeaker() => HasRoom("OpenSpeaker")
        && Succeeds(_voxlo!.EnableRoomSpeaker(_currentRoom!, true), "OpenSpeaker - enable room speaker") && Succeeds(_voxlo.OpenSpeaker(), "OpenSpeaker");

    public void CloseMic() => Succeeds(_voxlo?.CloseMic() ?? 0, "CloseMic");
    public void CloseSpeaker() => Succeeds(_voxlo?.CloseSpeaker() ?? 0, "CloseSpeaker");
    public bool IsSpeaking() => _voxlo?.IsSpeaking() == 1;

    public bool IsMicEnable()
    {
        var result = _voxlo?.TestMic();
        ZDebug.LogProduct($"[VoxloPlugin]IsMicEnable - Test Mic result:{result}");
        return result == 0;
    }

    public void BlockPlayerVoice(int memberID, bool isBlock, string roomName) => Succeeds(_voxlo?.ForbidMemberVoice(memberID, isBlock, roomName) ?? 0, "BlockPlayerVoice");

    public void ReportPlayer(string[]? players, string msg) => Succeeds(_voxlo?.ReportPlayer(players, players?.Length ?? 0, msg) ?? 0, "ReportPlayer");

    bool HasRoom(string step)
    {
        if (_currentRoom == null)
            ZDebug.LogError($"[VoxloPlugin]{step} - room name is null");
        return _currentRoom != null;
    }

    static void Store(string key, float value, int level, Func<int, int?> set)
    {
        if (!Succeeds(set(level) ?? 0, $"{key} - Set volume to {level}"))
            return;
        Settings.SetFloat(Settings.LocalUserDataType.Device, key, Math.Clamp(value, 0, 1));
        Settings.SaveDeviceInfo();
    }

    void OnJoinRoomComplete(NimbraVoiceCode code, string room, int member)
    {
        if (code == VX_ON_JOINROOM_SUCC)
        {
            _currentRoom = room;
            Succeeds(_voxlo!.SetReportBufferTime(ReportSeconds), "OnJoinRoomCompleteEvent - Set report buffer time");
            Succeeds(_voxlo.EnableReportALLAbroad(true), "OnJoinRoomCompleteEvent - enable report all players");
            // The engine begins anew with each run.
            _voxlo.SetSpeakerVolume((int)(SpeakerVolume * 100));
            _voxlo.SetMicVolume((int)(MicVolume * 150));
        }
        else
            ZDebug.LogError($"[VoxloPlugin]OnJoinRoomCompleteEvent - code:{code} room:{room} member:{member}");
        OnJoinRoom?.Invoke(this, new(code == VX_ON_JOINROOM_SUCC, room, member));
    }

    void OnQuitRoomComplete(NimbraVoiceCode code, string room, int member)
    {
        if (code == VX_ON_QUITROOM_SUCC)
            _currentRoom = null;
        else
            ZDebug.LogError($"[VoxloPlugin]OnQuitRoomCompleteEvent - code:{code} room:{room} member:{member}");
        OnQuitRoom?.Invoke(this, new(code == VX_ON_QUITROOM_SUCC, room, member));
    }

    void OnRoomMemberInfo(NimbraVoiceCode code, string room, int member, string openId)
    {
        var told = new RoomEventArgs(true, room, member);
        switch (code)
        {
            case VX_ON_ROOM_MEMBER_INROOM: OnMemberJoinRoom?.Invoke(this, told); break;
            case VX_ON_ROOM_MEMBER_OUTROOM: OnMemberQuitRoom?.Invoke(this, told); break;
            case VX_ON_ROOM_MEMBER_MICOPEN: OnMemberOpenMic?.Invoke(this, told); break;
            case VX_ON_ROOM_MEMBER_MICCLOSE: OnMemberCloseMic?.Invoke(this, told); break;
            default: ZDebug.LogError($"[VoxloPlugin]OnRoomMemberInfo - code:{code} room:{room} member:{member}"); break;
        }
    }

    void OnEvent(NimbraVoiceEvent what, string info)
    {
        ZDebug.LogProduct($"[VoxloPlugin]OnEvent - code:{(int)what} info:{info}");
        if (what is not (NimbraVoiceEvent.EVENT_MIC_STATE_OPEN_SUCC or NimbraVoiceEvent.EVENT_MIC_STATE_OPEN_ERR))
            return;
        var isOpen = what == NimbraVoiceEvent.EVENT_MIC_STATE_OPEN_SUCC;
        var callback = _openMicCallback;
        _openMicCallback = null;
        callback?.Invoke(isOpen);
        OnOpenMicResult?.Invoke(this, isOpen);
    }

    void OnReportPlayerComplete(NimbraVoiceCode code, string info)
    {
        if (code is VX_ON_KEY_DELECTED or VX_ON_REPORT_SUCC_SELF)
            return;
        if (code != VX_ON_REPORT_SUCC)
            ZDebug.LogError($"[VoxloPlugin]OnReportPlayer - code:{code} info:{info}");
        OnReportPlayer?.Invoke(this, new(code == VX_ON_REPORT_SUCC, (int)code, info));
    }
}
