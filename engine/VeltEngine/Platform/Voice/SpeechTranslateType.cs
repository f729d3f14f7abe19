/*
 * Offers a single choice, pinned to the value 0.
 */
namespace nimbra_voice;

public enum SpeechTranslateType { SPEECH_TRANSLATE_STST = 0 }
