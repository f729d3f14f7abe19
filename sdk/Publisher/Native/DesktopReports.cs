using DAraz;
using VeltEngine;

namespace COM.Corvane.SDK;

/// <summary>What the publisher would like to know of the run stays on this machine, in a file of limited length.</summary>
sealed class DesktopReports
{
    const int Longest = 1 << 20;

    readonly Lock writing = new();

    static string File => Path.Combine(Application.PersistentDataPath, "Logs", "reports.txt");

    public void Add(CorvaneCommand command)
    {
        var line = $"{DateTime.UtcNow:O} {command.method} {PublisherJson.Masked(command.args)}\n";
        // The disk may take its time.
        Task.Run(() => Write(File, line));
    }

    internal void Write(string path, string line)
    {
        lock (writing)
        {
            try
            {
                Directory.CreateDirectory(Path.GetDirectoryName(path)!);
                var file = new FileInfo(path);
                if (file.Exists && file.Length + line.Length * 3 > Longest)
                    System.IO.File.WriteAllLines(path, System.IO.File.ReadAllLines(path) is var old ? old[(old.Length / 2)..] : []);
                System.IO.File.AppendAllText(path, line.Length * 3 > Longest / 2 ? line[..(Longest / 6)] + "\n" : line);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                ZDebug.LogInfo("[Reports]{0}", e.Message);
            }
        }
    }
}
