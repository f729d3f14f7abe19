/*
 * Names the language that RoomVoice reports for recordings, as both languages.
 */
namespace nimbra_voice;

public enum SpeechLanguageType { SPEECH_LANGUAGE_EN = 1 }
