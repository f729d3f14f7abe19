namespace Tessan.Providers;

/// <summary>The process's console: the engine's once it is installed, standard error before that and whenever it fails.</summary>
public sealed class ConsoleLog : IConsoleLog
{
    public static ConsoleLog Shared { get; } = new();

    public IConsoleLog? Target { get; set; }

    public void WriteLine(string line) => Write(line, isError: false);

    public void WriteError(string line) => Write(line, isError: true);

    void Write(string line, bool isError)
    {
        try
        {
            if (Target == null)
                Console.Error.WriteLine(line);
            else if (isError)
                Target.WriteError(line);
            else
                Target.WriteLine(line);
        }
        catch (Exception e)
        {
            Console.Error.WriteLine($"{line}{Environment.NewLine}{e.GetType().Name} in the console log");
        }
    }
}
