using System.Diagnostics;
using Orvex.Utility;

namespace Play.Tests.Company;

/// <summary>Somebody else in the world of a test, with a client in a process of its own. It takes a frame whenever it is told to.</summary>
sealed class SecondClient : IDisposable
{
    public const string Argument = "--second", Rest = "rest", Fight = "fight", Look = "look ", Trace = "trace ", Keys = "keys ", Ready = "ready", Script = "=", Drawn = "--drawn";

    readonly Process process;

    /// <param name="monster">whom it watches, if anybody</param>
    public SecondClient(LocalWorld world, string account, long monster = 0) : this(world.Server.GatewayPort, account, monster) { }

    /// <param name="data">the folder of its own files, for one that comes again</param>
    /// <param name="isDrawn">into a window that is not shown</param>
    public SecondClient(int port, string account, long monster = 0, string? data = null, bool isDrawn = false)
    {
        string[] arguments = [typeof(SecondClient).Assembly.Location, Argument, $"127.0.0.1:{port}", $"{monster}", data ?? "", "--account", account, .. isDrawn ? [Drawn] : (string[])[]];
        process = Process.Start(new ProcessStartInfo("dotnet", arguments) { RedirectStandardInput = true, RedirectStandardOutput = true })!;
    }

    /// <param name="deed"><see cref="Rest"/>, <see cref="Fight"/>, <see cref="Look"/> or <see cref="Trace"/> with the uuid of somebody, <see cref="Keys"/> with those that it holds, <see cref="Script"/> with one that returns a text, or a question to its <see cref="Witness"/></param>
    public string Step(string deed)
    {
        Begin(deed);
        return End();
    }

    /// <summary>From now on it takes a frame whenever the world does, both at the same time.</summary>
    /// <param name="deed">as for <see cref="Step"/></param>
    /// <param name="told">gets what it answers, before the server's turn</param>
    public void Accompany(LocalWorld world, Func<string> deed, Action<string>? told = null)
    {
        world.BeforeFrame = () => Begin(deed());
        world.OnFrame = () =>
        {
            var answer = End();
            ZServerTime.Instance.ForceSyncServerTime();
            told?.Invoke(answer);
        };
    }

    public void Dispose()
    {
        process.StandardInput.Close();
        process.WaitForExit();
        process.Dispose();
    }

    void Begin(string deed) => process.StandardInput.WriteLine(deed);

    string End() => process.StandardOutput.ReadLine() ?? throw new EndOfStreamException("The second client has ended.");
}
