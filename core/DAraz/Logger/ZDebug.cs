/*
 * Turns log calls into entries for one shared Logger. Most methods wrap a text, or a format with
 * its values, in a state struct and go through Write, which stamps the time and lets the state
 * create the entry; LuaLogError builds its entry itself. Errors and product lines carry no
 * Conditional attribute, so they are compiled into every build. UnInit disposes the Logger and
 * belongs after the last log call.
 */
using DAraz.Logger;
using Tessan;
using Tessan.Entries;

namespace DAraz;

/// <summary>
/// The log of the whole client, for all threads. It works from the first call on and never throws into its caller.
/// Messages begin with the bracketed name of their module.
/// </summary>
public static partial class ZDebug
{
    /// <summary>Set once when the client shuts down: from then on nothing is written.</summary>
    public static bool AvoidPrint { get; set; }

    /// <summary>
    /// Created by the static initializer, so it needs no Init. With no setter, it still returns the
    /// same, disposed object after UnInit.
    /// </summary>
    public static Tessan.Logger Logger { get; } = VeltLoggerFactory.Create();

    /// <summary>Left to scripts, as is <see cref="OnLogProductCallback"/>.</summary>
    public static string ProductLogFilePath { get; set; } = "";

    public static Action<string>? OnLogProductCallback { get; set; }

    public static void Init(bool enableFileLogForDebug)
    {
    }

    public static void UnInit() => Logger.Dispose();

    public static void LogProduct(string? message) => Write(ELogLevel.LogProduct, new MessageLogState(message));

    /// <summary>
    /// Bypasses Write because only this path sets the stack trace choice and the FromLua mark.
    /// </summary>
    public static void LuaLogError(string? message, bool withStackTrace = true, bool shouldReportConsolLog = false) =>
        Logger.Log(new MessageLogState(message).CreateLogEntry(
            new(DateTimeOffset.Now, ELogLevel.Error, null, withStackTrace, FromLua: true, shouldReportConsolLog)));

    /// <summary>
    /// LogError(format, true) binds here and not to the one-value overload: the bool becomes the
    /// report flag and is no value.
    /// </summary>
    public static void LogError(string? message, bool shouldReportConsolLog = false) =>
        Write(ELogLevel.Error, new MessageLogState(message), null, shouldReportConsolLog);

    /// <summary>
    /// The message is null, so the exception alone carries the content. A bare LogError(null) is
    /// ambiguous with the string overload and does not compile.
    /// </summary>
    public static void LogError(Exception? e, bool shouldReportConsolLog = false) =>
        Write(ELogLevel.Error, new MessageLogState(null), e, shouldReportConsolLog);

    public static void LogError(Exception? e, string? message, bool shouldReportConsolLog = false) =>
        Write(ELogLevel.Error, new MessageLogState(message), e, shouldReportConsolLog);

    public static void LogError<T1>(string format, T1 arg1, bool shouldReportConsolLog = false) =>
        Write(ELogLevel.Error, new FormatLogState<T1>(format, arg1), null, shouldReportConsolLog);

    /// <summary>
    /// To log a bool as the second value, give the flag as well: LogError(format, 1, true) picks
    /// the one-value overload.
    /// </summary>
    public static void LogError<T1, T2>(string format, T1 arg1, T2 arg2, bool shouldReportConsolLog = false) =>
        Write(ELogLevel.Error, new FormatLogState<T1, T2>(format, arg1, arg2), null, shouldReportConsolLog);

    public static void LogError<T1, T2, T3>(string format, T1 arg1, T2 arg2, T3 arg3, bool shouldReportConsolLog = false) =>
        Write(ELogLevel.Error, new FormatLogState<T1, T2, T3>(format, arg1, arg2, arg3), null, shouldReportConsolLog);

    public static void LogError<T1>(Exception? e, string format, T1 arg1, bool shouldReportConsolLog = false) =>
        Write(ELogLevel.Error, new FormatLogState<T1>(format, arg1), e, shouldReportConsolLog);

    public static void LogError<T1, T2>(Exception? e, string format, T1 arg1, T2 arg2, bool shouldReportConsolLog = false) =>
        Write(ELogLevel.Error, new FormatLogState<T1, T2>(format, arg1, arg2), e, shouldReportConsolLog);

    public static void LogError<T1, T2, T3>(Exception? e, string format, T1 arg1, T2 arg2, T3 arg3, bool shouldReportConsolLog = false) =>
        Write(ELogLevel.Error, new FormatLogState<T1, T2, T3>(format, arg1, arg2, arg3), e, shouldReportConsolLog);

    /// <summary>
    /// The time is taken on the calling thread, before the Logger sees the entry. The struct
    /// constraint lets CreateLogEntry be called without boxing the state.
    /// </summary>
    static void Write<TState>(ELogLevel level, in TState state, Exception? e = null, bool shouldReportConsolLog = false)
        where TState : struct, ILogState =>
        Logger.Log(state.CreateLogEntry(new(DateTimeOffset.Now, level, e, ShouldReportConsolLog: shouldReportConsolLog)));
}
