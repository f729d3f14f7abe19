/*
 * Static logging entry points, each with an optional context object.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public static class EngineConsole
{
    public static void Log(object? message, VeltObject? context = null) => throw null!;
    public static void LogWarning(object? message, VeltObject? context = null) => throw null!;
    public static void LogError(object? message, VeltObject? context = null) => throw null!;
    /// <summary>
    /// Takes the exception itself, so callers need not format it first.
    /// </summary>
    public static void LogException(Exception e, VeltObject? context = null) => throw null!;
    /// <summary>
    /// General form where the caller picks the kind and stack trace; unlike Log, its message is a
    /// string.
    /// </summary>
    public static void Write(LogKind kind, bool withStack, string message, VeltObject? context = null) => throw null!;
}
