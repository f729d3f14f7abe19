using System.Reflection;
using System.Runtime.CompilerServices;
using VeltEngine;

namespace Stages;

/// <summary>What the test runner waits for may be posted to the engine, whose frames stand still between tests. Then it runs here.</summary>
static class LostPosts
{
    const int Patience = 60;

    static readonly Action run = typeof(MainThread).GetMethod("RunPosts", BindingFlags.Static | BindingFlags.NonPublic)!.CreateDelegate<Action>();
    static Timer? watch;
    static int frame, still;

#pragma warning disable CA2255 // It has to watch before any test begins.
    [ModuleInitializer]
#pragma warning restore CA2255
    internal static void Watch() => watch = new(_ => Look(), null, 1000, 1000);

    static void Look()
    {
        if (Time.FrameCount != frame)
            (frame, still) = (Time.FrameCount, 0);
        else if (++still >= Patience)
        {
            still = 0;
            run();
        }
    }
}
