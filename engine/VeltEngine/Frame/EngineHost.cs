using System.Diagnostics;

namespace VeltEngine;

/// <summary>Runs the engine. Program, tests and hidden-window runs differ in their options only; the frame is always the same.</summary>
public static class EngineHost
{
    /// <summary>Null while the engine does not run.</summary>
    public static HostOptions? Options { get; private set; }

    /// <inheritdoc cref="HostOptions.WaitsForLoads"/>
    public static bool WaitsForLoads => Options is { WaitsForLoads: true };

    /// <summary>Addresses that a headless run was asked to open.</summary>
    public static List<string> OpenedUrls { get; } = [];

    internal static bool QuitRequested { get; private set; }

    /// <summary>Makes the calling thread the main thread. A run that is still going on is stopped first.</summary>
    public static void Start(HostOptions options)
    {
        Stop();
        MainThread.Adopt();
        Options = options;
        QuitRequested = false;
        OpenedUrls.Clear();
        Time.Reset();
        Cursor.LockState = CursorLock.None;
        FrameLoop.Reset();
        WholeTextFormatter.Use();
        SceneManager.Start();
        SceneManager.Sources.Add(SceneLoading.Load);
        RasterizerSettings.Apply();
        RenderLoop.Start(options);
    }

    /// <summary>One frame that advances the time by <paramref name="dt"/> seconds.</summary>
    public static void Step(float dt)
    {
        if (Options == null)
            throw new InvalidOperationException("The engine was not started.");
        MainThread.Adopt();
        Time.Prepare(dt);
        FrameLoop.Run();
    }

    /// <summary>Frames at the target rate until the program is asked to quit, or so many; then stops the engine and closes the window.</summary>
    public static void Run(int frames = int.MaxValue)
    {
        FramePacer.Enabled = true;
        for (var last = Stopwatch.GetTimestamp(); !QuitRequested && frames > 0; frames--)
        {
            var now = Stopwatch.GetTimestamp();
            Step((float)Stopwatch.GetElapsedTime(last, now).TotalSeconds);
            last = now;
        }
        FramePacer.Enabled = false;
        Stop();
        // Waits for the driver's threads, which may still compile: the process must not end around them.
        if (MainWindow.IsOpen)
            MainWindow.Close();
    }

    /// <summary>Ends <see cref="Run"/> after the running frame.</summary>
    internal static void RequestQuit() => QuitRequested = true;

    public static void Stop()
    {
        if (Options == null)
            return;
        ApplicationEvents.Quit();
        Application.RaiseQuitting();
        SceneManager.Stop();
        Entities.EntityWorld.Default?.Dispose();
        BehaviourPass.Clear();
        Routine.Clear();
        Destruction.Clear();
        InstantiateOperation.Clear();
        LoadQueue.Clear();
        AssetBundle.UnloadAll(true);
        Sonvex.SoundEngine.Stop();
        Motween.Tweens.Clear();
        PhaseQueue.Clear();
        Options = null;
    }
}
