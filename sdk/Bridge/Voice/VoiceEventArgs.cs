/*
 * Tells through OnInited whether the voice plugin was set up.
 */
namespace Halvor.Plugins;

public readonly record struct VoiceEventArgs(bool IsSucc);
