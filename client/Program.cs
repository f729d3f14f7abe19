using Orvex.Launch;
using VeltEngine;
using Vexor;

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
try
{
    EngineHost.Start(new HostOptions { Title = Application.Product, Headless = options.Headless, Hidden = options.Hidden });
}
catch (DeviceException e)
{
    Console.Error.WriteLine($"{Application.Product} cannot open its window. {e.Message}");
    return 1;
}
LaunchScene.Open();
EngineHost.Run(options.Frames);
return 0;
