/*
 * Runs one of two key commands and ends, or reads the options, starts the server and stays in its
 * Run until a signal cancels the token. Options that can't be read end it with exit code 1.
 */
using System.Net.Sockets;
using System.Runtime.InteropServices;
using VexorServer;
using VexorServer.Publisher;

// Matches only with exactly two folders after it; any other count goes on to the options.
if (args is ["--make-keys", var privateFolder, var publicFolder])
{
    KeyPairs.Make(privateFolder, publicFolder);
    return 0;
}
if (args is ["--launch-link", var keyFile, var parameters])
{
    Console.WriteLine(LaunchLink.Sign(parameters, File.ReadAllText(keyFile)));
    return 0;
}
ServerOptions options;
try
{
    options = ServerOptions.Parse(args);
}
catch (Exception e) when (e is ArgumentException or FormatException or IOException)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}

// It could not be opened any more when clients have taken all handles.
_ = Console.Error;
// Disposed in reverse order, so a signal while the server shuts down still finds its source.
using var stop = new CancellationTokenSource();
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);
using var server = Start();
// The code is still 0 when the address was taken, but 1 after a file error.
if (server == null)
    return Environment.ExitCode;
Console.WriteLine($"ready: gateway 127.0.0.1:{server.GatewayPort}, world 127.0.0.1:{server.WorldPort}");
server.Run(stop.Token);
return 0;

LocalServer? Start()
{
    try
    {
        return new(options);
    }
    catch (SocketException e) when (e.SocketErrorCode == SocketError.AddressAlreadyInUse)
    {
        Console.WriteLine("Another server is at work here: clients join it.");
        return null;
    }
    catch (Exception e) when (e is IOException or UnauthorizedAccessException)
    {
        Console.Error.WriteLine(e.Message);
        Environment.ExitCode = 1;
        return null;
    }
}

void Stop(PosixSignalContext context)
{
    // Otherwise the system would end the process before Run returns and the server is disposed.
    context.Cancel = true;
    stop.Cancel();
}
