/*
 * Tells listeners of OnEvent whether the microphone could be opened.
 */
namespace nimbra_voice;

public enum NimbraVoiceEvent
{
    EVENT_MIC_STATE_OPEN_SUCC = 30,
    EVENT_MIC_STATE_OPEN_ERR = 31,
}
