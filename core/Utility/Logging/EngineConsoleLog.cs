/*
 * Passes the shared log's lines on to the engine's console; the runtime calls Install when this
 * module is initialized, so nobody has to call it by hand.
 */
using System.Runtime.CompilerServices;
using Tessan.Providers;
using VeltEngine;

namespace Orvex.Utility;

/// <summary>Log lines in the engine's console.</summary>
sealed class EngineConsoleLog : IConsoleLog
{
#pragma warning disable CA2255 // The log has no start step: it must reach the console before any code of this layer runs.
    [ModuleInitializer]
#pragma warning restore CA2255
    internal static void Install() => ConsoleLog.Shared.Target = new EngineConsoleLog();

    public void WriteLine(string line) => EngineConsole.Write(LogKind.Log, withStack: false, line);

    /// <summary>
    /// Errors carry a stack trace, plain lines do not.
    /// </summary>
    public void WriteError(string line) => EngineConsole.Write(LogKind.Error, withStack: true, line);
}
