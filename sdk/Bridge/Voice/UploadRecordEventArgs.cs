namespace Halvor.Plugins;

/// <param name="Text">What was said, as far as it was understood.</param>
public readonly record struct UploadRecordEventArgs(bool IsSucc, int Code, string? FileID, string? FilePath, string? Text);
