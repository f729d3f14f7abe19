namespace Tessan.Providers;

/// <summary>The console that log lines end in.</summary>
public interface IConsoleLog
{
    void WriteLine(string line);

    /// <summary>Writes an error, with the stack trace of its caller where the console can tell it.</summary>
    void WriteError(string line);
}
