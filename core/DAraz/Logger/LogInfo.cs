using DAraz.Logger;

namespace Tessan;

/// <summary>What a log entry carries beside its text.</summary>
public readonly record struct LogInfo(
    DateTimeOffset Timestamp,
    ELogLevel LogLevel,
    Exception? Exception = null,
    bool WithStackTrace = true,
    bool FromLua = false,
    bool ShouldReportConsolLog = false);
