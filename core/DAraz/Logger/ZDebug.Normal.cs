/*
 * Takes log calls at the Trace, Event, Debug, Information and Warning levels. Each method wraps
 * its arguments in a state struct, MessageLogState for a bare text or FormatLogState for a format
 * with one to five values, and passes it with the level to Write, which stamps the time and hands
 * the entry to the shared Logger. Nothing here passes an exception or the console report flag, so
 * Write's defaults, null and false, apply. A new overload needs its own Conditional attribute, or
 * its calls stay in every build.
 */
using System.Diagnostics;
using DAraz.Logger;
using Tessan.Entries;

namespace DAraz;

// Calls of these exist only in builds with ENABLE_NORMAL_LOGS; elsewhere they vanish together with their arguments.
public static partial class ZDebug
{
    /// <summary>
    /// The compiler looks for this symbol where the calling code is compiled, so each calling
    /// project has to define it. It must stay a const, as attribute arguments are compile-time
    /// constants.
    /// </summary>
    const string NormalLogs = "ENABLE_NORMAL_LOGS";

    /// <summary>
    /// Conditional is allowed on void methods only, so none of these can report back whether
    /// something was written.
    /// </summary>
    [Conditional(NormalLogs)]
    public static void LogTrace(string? message) => Write(ELogLevel.Trace, new MessageLogState(message));

    /// <summary>
    /// T1 is inferred from the argument: for the value 5 it is int, and no object array is built
    /// for the call.
    /// </summary>
    [Conditional(NormalLogs)]
    public static void LogTrace<T1>(string format, T1 arg1) =>
        Write(ELogLevel.Trace, new FormatLogState<T1>(format, arg1));

    /// <summary>
    /// Arguments must have no side effects that the program needs: without the symbol,
    /// LogTrace(format, ++n, m) leaves n as it was.
    /// </summary>
    [Conditional(NormalLogs)]
    public static void LogTrace<T1, T2>(string format, T1 arg1, T2 arg2) =>
        Write(ELogLevel.Trace, new FormatLogState<T1, T2>(format, arg1, arg2));

    [Conditional(NormalLogs)]
    public static void LogTrace<T1, T2, T3>(string format, T1 arg1, T2 arg2, T3 arg3) =>
        Write(ELogLevel.Trace, new FormatLogState<T1, T2, T3>(format, arg1, arg2, arg3));

    [Conditional(NormalLogs)]
    public static void LogTrace<T1, T2, T3, T4>(string format, T1 arg1, T2 arg2, T3 arg3, T4 arg4) =>
        Write(ELogLevel.Trace, new FormatLogState<T1, T2, T3, T4>(format, arg1, arg2, arg3, arg4));

    /// <summary>
    /// Five values are the limit: there is no params overload, so a call with six does not compile.
    /// </summary>
    [Conditional(NormalLogs)]
    public static void LogTrace<T1, T2, T3, T4, T5>(string format, T1 arg1, T2 arg2, T3 arg3, T4 arg4, T5 arg5) =>
        Write(ELogLevel.Trace, new FormatLogState<T1, T2, T3, T4, T5>(format, arg1, arg2, arg3, arg4, arg5));

    /// <summary>
    /// A lone string binds here, because the format overloads need at least one value; it travels
    /// as a message and not as a format.
    /// </summary>
    [Conditional(NormalLogs)]
    public static void LogEvent(string? message) => Write(ELogLevel.Event, new MessageLogState(message));

    /// <summary>
    /// A bare null as the value does not compile, since T1 cannot be inferred from it; it needs a
    /// cast such as (string?)null.
    /// </summary>
    [Conditional(NormalLogs)]
    public static void LogEvent<T1>(string format, T1 arg1) =>
        Write(ELogLevel.Event, new FormatLogState<T1>(format, arg1));

    [Conditional(NormalLogs)]
    public static void LogEvent<T1, T2>(string format, T1 arg1, T2 arg2) =>
        Write(ELogLevel.Event, new FormatLogState<T1, T2>(format, arg1, arg2));

    [Conditional(NormalLogs)]
    public static void LogEvent<T1, T2, T3>(string format, T1 arg1, T2 arg2, T3 arg3) =>
        Write(ELogLevel.Event, new FormatLogState<T1, T2, T3>(format, arg1, arg2, arg3));

    [Conditional(NormalLogs)]
    public static void LogEvent<T1, T2, T3, T4>(string format, T1 arg1, T2 arg2, T3 arg3, T4 arg4) =>
        Write(ELogLevel.Event, new FormatLogState<T1, T2, T3, T4>(format, arg1, arg2, arg3, arg4));

    [Conditional(NormalLogs)]
    public static void LogEvent<T1, T2, T3, T4, T5>(string format, T1 arg1, T2 arg2, T3 arg3, T4 arg4, T5 arg5) =>
        Write(ELogLevel.Event, new FormatLogState<T1, T2, T3, T4, T5>(format, arg1, arg2, arg3, arg4, arg5));

    /// <summary>
    /// An interpolated string ends up here already built, whereas the format overloads pass format
    /// and values on separately.
    /// </summary>
    [Conditional(NormalLogs)]
    public static void LogDebug(string? message) => Write(ELogLevel.Debug, new MessageLogState(message));

    /// <summary>
    /// A second string is a value: LogDebug("a", "b") takes "a" as the format and "b" as arg1.
    /// </summary>
    [Conditional(NormalLogs)]
    public static void LogDebug<T1>(string format, T1 arg1) =>
        Write(ELogLevel.Debug, new FormatLogState<T1>(format, arg1));

    /// <summary>
    /// Values have to be given one by one: an object[] holding two of them binds to the one-value
    /// overload, with the array as T1.
    /// </summary>
    [Conditional(NormalLogs)]
    public static void LogDebug<T1, T2>(string format, T1 arg1, T2 arg2) =>
        Write(ELogLevel.Debug, new FormatLogState<T1, T2>(format, arg1, arg2));

    [Conditional(NormalLogs)]
    public static void LogDebug<T1, T2, T3>(string format, T1 arg1, T2 arg2, T3 arg3) =>
        Write(ELogLevel.Debug, new FormatLogState<T1, T2, T3>(format, arg1, arg2, arg3));

    [Conditional(NormalLogs)]
    public static void LogDebug<T1, T2, T3, T4>(string format, T1 arg1, T2 arg2, T3 arg3, T4 arg4) =>
        Write(ELogLevel.Debug, new FormatLogState<T1, T2, T3, T4>(format, arg1, arg2, arg3, arg4));

    [Conditional(NormalLogs)]
    public static void LogDebug<T1, T2, T3, T4, T5>(string format, T1 arg1, T2 arg2, T3 arg3, T4 arg4, T5 arg5) =>
        Write(ELogLevel.Debug, new FormatLogState<T1, T2, T3, T4, T5>(format, arg1, arg2, arg3, arg4, arg5));

    /// <summary>
    /// The method name is shorter than the enum member here: the level is ELogLevel.Information.
    /// </summary>
    [Conditional(NormalLogs)]
    public static void LogInfo(string? message) => Write(ELogLevel.Information, new MessageLogState(message));

    [Conditional(NormalLogs)]
    public static void LogInfo<T1>(string format, T1 arg1) =>
        Write(ELogLevel.Information, new FormatLogState<T1>(format, arg1));

    [Conditional(NormalLogs)]
    public static void LogInfo<T1, T2>(string format, T1 arg1, T2 arg2) =>
        Write(ELogLevel.Information, new FormatLogState<T1, T2>(format, arg1, arg2));

    /// <summary>
    /// A conditional method cannot be turned into a delegate; to pass one as a callback, wrap the
    /// call in a lambda.
    /// </summary>
    [Conditional(NormalLogs)]
    public static void LogInfo<T1, T2, T3>(string format, T1 arg1, T2 arg2, T3 arg3) =>
        Write(ELogLevel.Information, new FormatLogState<T1, T2, T3>(format, arg1, arg2, arg3));

    [Conditional(NormalLogs)]
    public static void LogInfo<T1, T2, T3, T4>(string format, T1 arg1, T2 arg2, T3 arg3, T4 arg4) =>
        Write(ELogLevel.Information, new FormatLogState<T1, T2, T3, T4>(format, arg1, arg2, arg3, arg4));

    [Conditional(NormalLogs)]
    public static void LogInfo<T1, T2, T3, T4, T5>(string format, T1 arg1, T2 arg2, T3 arg3, T4 arg4, T5 arg5) =>
        Write(ELogLevel.Information, new FormatLogState<T1, T2, T3, T4, T5>(format, arg1, arg2, arg3, arg4, arg5));

    /// <summary>
    /// Warnings depend on the symbol too; what must show up in every build has to go through
    /// LogError, LuaLogError or LogProduct.
    /// </summary>
    [Conditional(NormalLogs)]
    public static void LogWarning(string? message) => Write(ELogLevel.Warning, new MessageLogState(message));

    /// <summary>
    /// An exception can only be given as a value after the format, as no warning overload takes one
    /// in front.
    /// </summary>
    [Conditional(NormalLogs)]
    public static void LogWarning<T1>(string format, T1 arg1) =>
        Write(ELogLevel.Warning, new FormatLogState<T1>(format, arg1));

    /// <summary>
    /// A trailing bool is an ordinary value here, unlike in LogError: LogWarning(format, 1, true)
    /// makes T2 bool.
    /// </summary>
    [Conditional(NormalLogs)]
    public static void LogWarning<T1, T2>(string format, T1 arg1, T2 arg2) =>
        Write(ELogLevel.Warning, new FormatLogState<T1, T2>(format, arg1, arg2));

    [Conditional(NormalLogs)]
    public static void LogWarning<T1, T2, T3>(string format, T1 arg1, T2 arg2, T3 arg3) =>
        Write(ELogLevel.Warning, new FormatLogState<T1, T2, T3>(format, arg1, arg2, arg3));

    [Conditional(NormalLogs)]
    public static void LogWarning<T1, T2, T3, T4>(string format, T1 arg1, T2 arg2, T3 arg3, T4 arg4) =>
        Write(ELogLevel.Warning, new FormatLogState<T1, T2, T3, T4>(format, arg1, arg2, arg3, arg4));

    [Conditional(NormalLogs)]
    public static void LogWarning<T1, T2, T3, T4, T5>(string format, T1 arg1, T2 arg2, T3 arg3, T4 arg4, T5 arg5) =>
        Write(ELogLevel.Warning, new FormatLogState<T1, T2, T3, T4, T5>(format, arg1, arg2, arg3, arg4, arg5));
}
