/*
 * Appends reports from the desktop bridge to a text file under the engine's persistent data path.
 * Add composes the line on the caller's thread and leaves the writing to a pool task. Write takes
 * a lock, so tasks cannot mix their lines, and shortens the file before it would outgrow its
 * limit; disk errors end in a log entry.
 */
using System.Text;
using DAraz;
using VeltEngine;

namespace COM.Corvane.SDK;

/// <summary>What the publisher would like to know of the run stays on this machine, in a file of limited length.</summary>
sealed class DesktopReports
{
    /// <summary>
    /// The file limit counts bytes (1,048,576), the line limit counts characters before encoding
    /// (65,536).
    /// </summary>
    const int Longest = 1 << 20, LongestLine = 1 << 16;

    readonly Lock writing = new();

    public void Add(CorvaneCommand command)
    {
        var path = Path.Combine(Application.PersistentDataPath, "Logs", "reports.txt");
        var line = $"{DateTime.UtcNow:O} {command.method} {PublisherJson.Masked(command.args)}\n";
        // The disk may take its time.
        Task.Run(() => Write(path, line));
    }

    internal void Write(string path, string line)
    {
        var bytes = Encoding.UTF8.GetBytes(line.Length > LongestLine ? line[..LongestLine] + "\n" : line);
        lock (writing)
        {
            try
            {
                Directory.CreateDirectory(Path.GetDirectoryName(path)!);
                // With 1,048,500 bytes in the file, a line of 100 would make 1,048,600, so the
                // older half goes first.
                if (File.Exists(path) && new FileInfo(path).Length + bytes.Length > Longest)
                    DropOlderHalf(path);
                File.AppendAllBytes(path, bytes);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                ZDebug.LogInfo("[Reports]{0}", e.Message);
            }
        }
    }

    static void DropOlderHalf(string path)
    {
        var reports = File.ReadAllBytes(path);
        var rest = reports.AsSpan(reports.Length / 2);
        // Starts after the first line break in the newer half, so that no torn line is left on
        // top. Without a break IndexOf gives -1, and the whole half stays.
        File.WriteAllBytes(path, rest[(rest.IndexOf((byte)'\n') + 1)..]);
    }
}
