/*
 * Announces changes in the program's state to subscribers, with internal methods as the way in for
 * the engine. Apart from log messages, which are invoked directly, events pass through the Raise
 * helpers, where a handler that throws is logged and the next still runs. Focus and pause reach
 * ApplicationEvents before the public event.
 */
namespace VeltEngine;

public static partial class Application
{
    public static event Action<bool>? FocusChanged;
    public static event Action<bool>? PauseChanged;
    public static event Action? Quitting;
    public static event Action<string>? DeepLinkActivated;

    /// <summary>Kind, message and stack of everything written to the console, on the thread that wrote it.</summary>
    public static event Action<LogKind, string, string>? LogReceivedThreaded;

    /// <summary>Raised each time free memory falls below a twentieth.</summary>
    public static event Action? LowMemory
    {
        add
        {
            lowMemory += value;
            // Runs on each subscription, so Start has to bear repeated calls.
            MemoryWatch.Start();
        }
        remove => lowMemory -= value;
    }

    static Action? lowMemory;
    /// <summary>
    /// What FollowMinimized last announced, so that repeated reports of the same state raise
    /// nothing.
    /// </summary>
    static bool isPaused;

    internal static bool LogIsHeard => LogReceivedThreaded != null;

    internal static void RaiseFocusChanged(bool focused)
    {
        ApplicationEvents.Focus(focused);
        Raise(FocusChanged, focused);
    }

    internal static void RaisePauseChanged(bool paused)
    {
        ApplicationEvents.Pause(paused);
        Raise(PauseChanged, paused);
    }

    /// <summary>A program that runs in the background does not notice that its window is hidden.</summary>
    internal static void FollowMinimized(bool minimized)
    {
        // With RunInBackground set this is false even when minimized, so a pause already announced
        // ends at the next call.
        var pause = minimized && !RunInBackground;
        if (pause != isPaused)
            RaisePauseChanged(isPaused = pause);
    }

    internal static void RaiseDeepLinkActivated(string link) => Raise(DeepLinkActivated, link);
    internal static void RaiseLowMemory() => Raise(lowMemory);
    internal static void RaiseLogReceived(LogKind kind, string message, string stack) => LogReceivedThreaded?.Invoke(kind, message, stack);

    internal static void RaiseQuitting()
    {
        Raise(Quitting);
        // Comes after the handlers so that preferences they set are stored too; Raise catches what
        // they throw, so this is still reached.
        Preferences.Save();
    }

    static void Raise(Action? handlers)
    {
        // Null, meaning no subscribers, enumerates as empty. Delegates are immutable, so handlers
        // added or removed during the loop count only from the next raise.
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try
            {
                handler();
            }
            catch (Exception e)
            {
                EngineConsole.LogException(e);
            }
        }
    }

    static void Raise<T>(Action<T>? handlers, T argument)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try
            {
                handler(argument);
            }
            catch (Exception e)
            {
                EngineConsole.LogException(e);
            }
        }
    }
}
