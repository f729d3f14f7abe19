using System.Runtime.CompilerServices;
using Orvex;
using Orvex.Launch;
using VeltEngine;
using ZAdareIO;

namespace Stages;

/// <summary>
/// The game after its start, without a window. There is one for all tests that name it: managers live as long as the
/// process.
/// </summary>
public sealed class RunningGame : IDisposable
{
    public RunningGame()
    {
        EngineHost.Start(new HostOptions { Headless = true, WaitsForLoads = true });
        Time.Clock = new SteppedClock(DateTimeOffset.UtcNow);
        // Failures that earlier tests dropped are none of this start's business.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        EngineHost.Step(0.02f);
        var faults = new List<string>();
        Application.LogReceivedThreaded += (kind, message, _) =>
        {
            Log.Add(message);
            if (kind != LogKind.Log)
                faults.Add(message);
        };
        // The entry of the game has loaded the classes that the template names.
        RuntimeHelpers.RunClassConstructor(typeof(PackagedSoundStart).TypeHandle);
        VeltObject.Instantiate(BuiltIn.Load<Scenode>("tmplets/InitAudio")!);
        var updater = GameUpdater.Instance!;
        updater.StateChanged += States.Add;
        var start = updater.InitAsync();
        Wait.Until(() => start.Status != VeltTaskStatus.Pending, () => EngineHost.Step(0.02f));
        (Start, Faults) = (start.Status, [.. faults]);
    }

    public VeltTaskStatus Start { get; }

    /// <summary>Console lines of the start.</summary>
    public List<string> Log { get; } = [];

    /// <summary>Warnings and errors among them.</summary>
    public string[] Faults { get; }

    public List<EGameStatus> States { get; } = [];

    public void Until(Func<bool> isDone, [CallerArgumentExpression(nameof(isDone))] string what = "") =>
        Wait.Until(isDone, () => EngineHost.Step(0.02f), () => $"{what}\n{string.Join('\n', Log.TakeLast(5))}");

    public void Dispose()
    {
        EngineHost.Stop();
        Time.Clock = TimeProvider.System;
    }
}

[CollectionDefinition(nameof(RunningGame))]
public sealed class RunningGameTests : ICollectionFixture<RunningGame>;
