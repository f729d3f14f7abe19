namespace Tiderun;

public sealed class TiderunOptions
{
    /// <summary>Gets what handlers throw. Without it, errors go to the standard error stream.</summary>
    public Action<Exception>? OnError;

    internal void Report(Exception error)
    {
        if (OnError is { } report)
            report(error);
        else
            Console.Error.WriteLine(error);
    }
}
