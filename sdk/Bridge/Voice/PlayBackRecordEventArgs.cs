/*
 * Names the recording whose playback has stopped, by its path.
 */
namespace Halvor.Plugins;

public readonly record struct PlayBackRecordEventArgs(string? FilePath);
