/*
 * Overfills a report file with some 3 MB of lines, each over 1,000 bytes in UTF-8, then one 3 MiB
 * line, and expects 256 KiB to 1 MiB with the newest line last.
 */
using COM.Corvane.SDK;

namespace Publisher.Tests;

public sealed class ReportTests
{
    [Fact]
    public void Reports_keep_the_latest_in_a_file_of_limited_length()
    {
        var path = Path.Combine(TestFolder.Make(), "reports.txt");
        var reports = new DesktopReports();
        for (var i = 0; i < 3000; i++)
            reports.Write(path, $"{i} {new string('é', 500)}\n");
        reports.Write(path, new string('x', 3 << 20) + "\n");
        reports.Write(path, "last\n");
        Assert.InRange(new FileInfo(path).Length, 1 << 18, 1 << 20);
        Assert.Equal("last", File.ReadLines(path).Last());
    }
}
