using DAraz.Pool.Collections;
using Orvex.SDK.Wrap;

namespace Orvex.ZGame;

/// <summary>The same as <see cref="ZVoice"/> by other names.</summary>
public static class ZVoiceBridge
{
    public static bool InitVoice(string openID) => ZVoice.Init(openID);
    public static bool JoinRoom(string roomName) => ZVoice.JoinRoom(roomName);
    public static bool QuitRoom(string roomName) => ZVoice.QuitRoot(roomName);
    public static bool OpenMic() => ZVoice.OpenMic();
    public static void CloseMic() => ZVoice.CloseMic();
    public static bool OpenSpeaker() => ZVoice.OpenSpeaker();
    public static void CloseSpeaker() => ZVoice.CloseSpeaker();
    public static bool IsSpeaking() => ZVoice.IsSpeaking();
    public static void BlockPlayerVoice(int memberID, bool isBlock, string roomName) => ZVoice.BlockPlayerVoice(memberID, isBlock, roomName);
    public static void SetSpeakerVolume(float value) => ZVoice.SpeakerVolume = value;
    public static void SetMicVolume(float value) => ZVoice.MicVolume = value;
    public static void ReportPlayer(ZList<string> players, string msg) => ZVoice.ReportPlayer([.. players], msg);
}
