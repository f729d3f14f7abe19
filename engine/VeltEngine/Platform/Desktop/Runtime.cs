using System.Diagnostics;

namespace VeltEngine.Platform.Desktop;

static class Runtime
{
    public static bool StartsAgain;

    public static long currentTimeMillis() => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();

    public static void exit(int code)
    {
        if (StartsAgain && EngineHost.Options is { Headless: false })
            AppDomain.CurrentDomain.ProcessExit += (_, _) => StartAgain();
        StartsAgain = false;
        Application.Quit();
    }

    static void StartAgain()
    {
        var command = System.Environment.GetCommandLineArgs();
        var program = System.Environment.ProcessPath!;
        // Run by the runtime's own launcher, the first argument is our assembly and belongs to the command.
        var isLauncher = Path.GetFileNameWithoutExtension(program) == "dotnet";
        Process.Start(program, command.AsSpan(isLauncher ? 0 : 1).ToArray());
    }
}
