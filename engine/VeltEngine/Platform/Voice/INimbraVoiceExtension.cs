/*
 * Adds switches, per-room controls, player reports and recorded messages to plain rooms. In
 * RoomVoice and SilentVoice a returned 0 says that the call was accepted; joins, reports and the
 * like tell their outcome later, by events at the poll.
 */
namespace nimbra_voice;

/// <summary>Switches and messages beyond plain rooms. 0 is success.</summary>
public interface INimbraVoiceExtension
{
    int EnableMultiRoom(bool on);
    int EnableCivilVoice(bool on);
    int EnableCivilFile(bool on);
    int EnableReportALLAbroad(bool on);
    int SetReportBufferTime(int seconds);
    int EnableRoomMicrophone(string room, bool on);
    int EnableRoomSpeaker(string room, bool on);
    int ForbidMemberVoice(int member, bool on, string room);
    int ReportPlayer(string[]? openIds, int count, string info);
    int RSTSStartRecording(SpeechLanguageType source, SpeechLanguageType[] targets, int count, SpeechTranslateType kind, int timeout, string path, string sourceText);
    int RSTSStopRecording();
}
