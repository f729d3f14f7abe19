/*
 * Makes a new Logger on each call, over the shared ConsoleLog.
 */
using Tessan.Providers;

namespace Tessan;

public static class VeltLoggerFactory
{
    public static Logger Create() => new(new TessanVeltLoggerProvider(ConsoleLog.Shared));
}
