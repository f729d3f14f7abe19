using System.Text;
using DAraz;
using Orvex;
using Orvex.Launch;
using VeltEngine;
using ZResource;

namespace Client.Tests;

/// <summary>
/// The game after its start, without a window. There is one for all tests that name it: managers live as long as the
/// process.
/// </summary>
public sealed class RunningGame : IDisposable
{
    readonly string scripts = Directory.CreateTempSubdirectory("vexor-scripts").FullName;

    public RunningGame()
    {
        File.WriteAllText(Path.Combine(scripts, "Main.lua"), """
            function Main() end
            function OnLevelWasLoaded() end
            """);
        ZFileWrapper.AddSearchPath(ENativeFileType.Lua, scripts);
        EngineHost.Start(new HostOptions { Headless = true });
        Application.LogReceivedThreaded += (_, message, _) => Log.Add(message);
        var updater = GameUpdater.Instance!;
        updater.StateChanged += States.Add;
        var start = updater.InitAsync();
        for (var deadline = Environment.TickCount64 + 60_000; start.Status == VeltTaskStatus.Pending && Environment.TickCount64 < deadline;)
            EngineHost.Step(0.02f);
        Start = start.Status;
    }

    public VeltTaskStatus Start { get; }

    /// <summary>Console lines of the start.</summary>
    public List<string> Log { get; } = [];

    public List<EGameStatus> States { get; } = [];

    public void Dispose()
    {
        EngineHost.Stop();
        Directory.Delete(scripts, true);
    }
}

[CollectionDefinition(nameof(RunningGame))]
public sealed class RunningGameTests : ICollectionFixture<RunningGame>;
