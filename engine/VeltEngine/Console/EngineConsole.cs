/*
 * Prints messages to standard output, or to standard error from Error upwards, and then passes
 * them to listeners. The public methods turn the message into text and settle the stack, the
 * private Write prints, and Tell raises the event. A flag kept for each thread stops a listener
 * that logs from being called again by its own message.
 */
using System.Diagnostics;

namespace VeltEngine;

/// <summary>Writes to the terminal and to whoever listens to <see cref="Application.LogReceivedThreaded"/>, from any thread.</summary>
public static class EngineConsole
{
    /// <summary>
    /// Being per thread, it does not silence messages from other threads while one listener is at
    /// work.
    /// </summary>
    [ThreadStatic] static bool telling;

    /// <summary>
    /// Write skips the two nearest stack frames, which counts on one method like these standing
    /// between it and the caller.
    /// </summary>
    public static void Log(object? message, VeltObject? context = null) => Write(LogKind.Log, true, Text(message), context);
    public static void LogWarning(object? message, VeltObject? context = null) => Write(LogKind.Warning, true, Text(message), context);
    public static void LogError(object? message, VeltObject? context = null) => Write(LogKind.Error, true, Text(message), context);

    /// <summary>
    /// Uses the trace of the exception and not the place of this call. With an inner exception the
    /// full ToString is taken, because StackTrace alone leaves the inner one out.
    /// </summary>
    public static void LogException(Exception e, VeltObject? context = null) =>
        Write(LogKind.Exception, $"{e.GetType().Name}: {e.Message}", e.InnerException == null ? e.StackTrace ?? "" : e.ToString(), context);

    /// <summary>With <paramref name="withStack"/> listeners also learn where the call came from.</summary>
    public static void Write(LogKind kind, bool withStack, string message, VeltObject? context = null) =>
        Write(kind, message, withStack && (kind >= LogKind.Error || Application.LogIsHeard) ? new StackTrace(2, false).ToString() : "", context);

    /// <summary>
    /// Only errors print their stack; for the lower kinds it goes to listeners alone.
    /// </summary>
    static void Write(LogKind kind, string message, string stack, VeltObject? context)
    {
        var owner = context is null ? "" : $" ({context.Name})";
        if (kind == LogKind.Log)
            Console.Out.WriteLine(message + owner);
        else if (kind == LogKind.Warning)
            Console.Out.WriteLine($"warning: {message}{owner}");
        else
            Console.Error.WriteLine($"error: {message}{owner}{Environment.NewLine}{stack}".TrimEnd());
        // Comes after the printing, so the message is on the terminal even if a listener fails.
        Tell(kind, message, stack);
    }

    /// <summary>What a listener writes itself reaches the terminal only.</summary>
    static void Tell(LogKind kind, string message, string stack)
    {
        if (telling || !Application.LogIsHeard)
            return;
        telling = true;
        try
        {
            Application.RaiseLogReceived(kind, message, stack);
        }
        catch (Exception e)
        {
            // The failure ends here, so a broken listener does not throw into the code that merely
            // logged.
            Console.Error.WriteLine($"error: a listener of the console failed: {e}");
        }
        finally
        {
            // Reset even after a failure, or listeners would hear nothing more from this thread.
            telling = false;
        }
    }

    static string Text(object? message) => message?.ToString() ?? "null";
}
