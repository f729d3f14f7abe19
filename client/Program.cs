/*
 * Starts the client: reads the options, registers plug-ins and factories, starts the engine, opens
 * the game or a trial scene and runs the frames. The exit code is 0 after a normal run or --help,
 * 1 when the window cannot be opened or a file is missing, and 2 for bad options or an unknown
 * scene.
 */
using System.Runtime;
using System.Runtime.InteropServices;
using Halvor.Plugins;
using Halvor.Plugins.Updates;
using nimbra_voice;
using Orvex.Launch;
using VeltEngine;
using VeltEngine.Platform;
using Vexor;
using Weftwright.Logic.Debug;

if (!Options.TryRead(args, out var options, out var error))
{
    Console.Error.WriteLine(error);
    return 2;
}
if (options.Help)
{
    Console.WriteLine(Options.Usage);
    return 0;
}
if (!options.Headless)
{
    // What the last run had to compile is compiled on a thread beside this start.
    ProfileOptimization.SetProfileRoot(Application.TemporaryCachePath);
    // Does nothing unless the profile root has been set before.
    ProfileOptimization.StartProfile("start");
}
LaunchScene.Prepare();
Plugins.Add(new DesktopNotices());
(NimbraLibrary.MakeVersionCore, NimbraLibrary.MakeGlobbinCore) = (static () => new VersionCore(), static () => new GlobbinCore());
INimbraVoice.NimbraVoice.Make = static () => new RoomVoice();
try
{
    EngineHost.Start(new HostOptions { Title = Application.Product, Headless = options.Headless, Hidden = options.Hidden });
}
catch (DeviceException e)
{
    Console.Error.WriteLine($"{Application.Product} cannot open its window. {e.Message}");
    return 1;
}
// Whoever ends the program from outside gets the same end as the player who closes the window.
using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Quit);
// Both registrations last as long as their variables, here to the end of the program.
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Quit);
if (options.Development)
    Development.Prepare();
try
{
    // TryRead lets a scene through only with --development, so Development.Prepare has run by now.
    if (options.Scene is not { } scene)
        LaunchScene.Open();
    else if (!Development.OpenScene(scene))
    {
        EngineHost.Run(0);
        return 2;
    }
}
catch (FileNotFoundException e)
{
    Console.Error.WriteLine($"{Application.Product} cannot start. {e.Message}");
    EngineHost.Run(0);
    return 1;
}
if (options.DebugFlows)
{
    EPFlowDebugMgr.Instance.Init();
    FrameLoop.Attach<Update.Behaviours>(() => EPFlowDebugMgr.Instance.Update(Time.DeltaTime));
}
EngineHost.Run(options.Frames);
return 0;

static void Quit(PosixSignalContext signal)
{
    // Without this the default handling of the signal would end the process at once, ahead of
    // Application.Quit.
    signal.Cancel = true;
    Application.Quit();
}
