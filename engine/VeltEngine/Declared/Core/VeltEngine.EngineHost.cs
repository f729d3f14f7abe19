/*
 * Static entry points for driving the engine from a host: start it with options, then step it by
 * dt.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public static class EngineHost
{
    public static void Start(HostOptions options) => throw null!;
    public static void Step(float dt) => throw null!;
    public static List<string> OpenedUrls => throw null!;
}
