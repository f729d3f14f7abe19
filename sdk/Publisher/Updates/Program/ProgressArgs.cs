namespace Halvor.Plugins.Porpex;

/// <param name="Speed">Bytes in a second.</param>
/// <param name="Message">The stage's name, which is the key of its text.</param>
public readonly record struct ProgressArgs(double Speed, ulong CurrentSize, ulong TotalSize, bool IsDownloading, string Message);
