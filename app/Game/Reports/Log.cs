using VeltEngine;

namespace Orvex.BugReport;

/// <summary>An error that the game has logged.</summary>
public sealed record Log(LogKind logType, string condition, string stackTrace, DateTime time);
