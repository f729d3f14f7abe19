/*
 * Names the modes for SetMode; RoomVoice and SilentVoice change nothing by them.
 */
namespace nimbra_voice;

public enum NimbraVoiceMode { RealTime = 0, RSTS = 5 }
