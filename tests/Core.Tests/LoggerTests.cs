/*
 * Follows log entries from the logger, or from the ZDebug facade, to the console, a collecting
 * sink and a file. Entry and Format build entries with a fixed time, so that whole lines can be
 * compared. A logger offers an entry to its added providers by watch level, and the console given
 * at construction receives what they do not take. The file tests rely on disposal to write out
 * everything posted before it, so they read the result only afterwards.
 */
using DAraz;
using DAraz.Logger;
using Tessan;
using Tessan.Entries;
using Tessan.Providers;

namespace Core.Tests;

public class LoggerTests
{
    static readonly DateTimeOffset time = new(2024, 5, 6, 7, 8, 9, TimeSpan.FromHours(2));

    sealed class Console : IConsoleLog
    {
        public readonly List<string> Lines = [];

        public void WriteLine(string line) => Lines.Add("info " + line);

        public void WriteError(string line) => Lines.Add("error " + line);
    }

    /// <summary>Keeps the entries of its own thread only: the log is shared by all tests.</summary>
    sealed class Collector(ELogLevel level) : ILoggerProvider
    {
        readonly int thread = Environment.CurrentManagedThreadId;

        public readonly List<(LogInfo Info, string Text)> Entries = [];

        /// <summary>
        /// Asked on the logging thread, so for a test running on another thread this sink watches
        /// nothing and its entries stay out.
        /// </summary>
        public ELogLevel WatchLevel => Environment.CurrentManagedThreadId == thread ? level : ELogLevel.None;

        public void Post(ITessanEntry entry)
        {
            var text = Cysharp.Text.ZString.CreateStringBuilder();
            entry.FormatUtf8(ref text);
            Entries.Add((entry.LogInfo, text.ToString()));
            text.Dispose();
            // The sink gives up its reference last, after both the info and the text have been
            // read from the entry.
            entry.ReleaseRef();
        }

        public void Dispose()
        {
        }
    }

    static ITessanEntry Entry(string? message, ELogLevel level = ELogLevel.Error, Exception? e = null, bool withStackTrace = true) =>
        new MessageLogState(message).CreateLogEntry(new(time, level, e, withStackTrace));

    static ITessanEntry Format<T>(string format, T argument, Exception? e = null) =>
        new FormatLogState<T>(format, argument).CreateLogEntry(new(time, ELogLevel.Error, e));

    [Fact]
    public void Console_lines_begin_with_the_time_and_errors_carry_a_stack_trace()
    {
        var console = new Console();
        var logger = new Tessan.Logger(new TessanVeltLoggerProvider(console));
        var error = new InvalidOperationException("broken");

        logger.Log(Entry("one"));
        // Without a stack trace an error goes through WriteLine, which is why "two" is expected
        // with the info prefix.
        logger.Log(Entry("two", withStackTrace: false));
        logger.Log(Entry("three", ELogLevel.LogProduct));
        logger.Log(Entry("not watched", ELogLevel.Warning));
        // With no message, the exception's text follows the time directly, without a blank line in
        // between.
        logger.Log(Entry(null, e: error));
        logger.Log(Format("{0:F1}", 1.25f, error));

        const string stamp = "2024-05-06 07:08:09 +02:00";
        Assert.Equal(
        [
            $"error {stamp}one",
            $"info {stamp}two",
            $"info {stamp}three",
            $"error {stamp}{error}",
            $"error {stamp}{1.25f:F1}{Environment.NewLine}{error}",
        ], console.Lines);
    }

    [Fact]
    public void A_format_that_does_not_fit_is_written_as_it_is()
    {
        var console = new Console();
        // {1} has no argument. Logging must not throw for that, so the raw format is written with
        // a marker behind it.
        new Tessan.Logger(new TessanVeltLoggerProvider(console)).Log(Format("[Map] {0} of {1}", 3));
        Assert.EndsWith("[Map] {0} of {1} [FormatException]", console.Lines.Single());
    }

    [Fact]
    public void The_console_gets_only_what_no_other_sink_takes()
    {
        var console = new Console();
        var logger = new Tessan.Logger(new TessanVeltLoggerProvider(console));
        var sink = new Collector(ELogLevel.Error);
        logger.AddProvider(sink);

        logger.Log(Entry("error"));
        // The sink watches errors but not product logs, so this entry falls to the console.
        logger.Log(Entry("product", ELogLevel.LogProduct));

        Assert.Equal(["error"], sink.Entries.Select(e => e.Text));
        Assert.EndsWith("product", console.Lines.Single());
    }

    [Fact]
    public void The_facade_fills_each_entry_and_leaves_out_normal_logs()
    {
        var sink = new Collector(ELogLevel.ALl);
        ZDebug.Logger.AddProvider(sink);
        var evaluated = false;
        var error = new InvalidOperationException();

        // C# evaluates arguments before a call, so the flag can stay false only if the compiler
        // leaves the whole call out. Arguments of LogInfo must therefore have no needed side
        // effects.
        ZDebug.LogInfo("never {0}", evaluated = true);
        ZDebug.LogError("a", true);
        ZDebug.LogError(error, "{0} {1} {2}", 1, "b", 'c');
        ZDebug.LuaLogError("d", withStackTrace: false);
        ZDebug.LogProduct("e");

        Assert.False(evaluated);
        Assert.Equal(["a", "1 b c", "d", "e"], sink.Entries.Select(e => e.Text));
        // The facade stamps entries with the current time, so the timestamp is reset before
        // comparing. The remaining fields show which flag each call sets.
        Assert.Equal(
        [
            new(default, ELogLevel.Error, ShouldReportConsolLog: true),
            new(default, ELogLevel.Error, error),
            new(default, ELogLevel.Error, WithStackTrace: false, FromLua: true),
            new(default, ELogLevel.LogProduct),
        ], sink.Entries.Select(e => e.Info with { Timestamp = default }));
    }

    [Fact]
    public void A_file_gets_every_line_that_was_posted_before_disposal()
    {
        var path = Path.GetTempFileName();
        var big = new string('x', 100_000);
        using (var sink = new TessanFileLoggerProvider(path, FileMode.Create, ELogLevel.Error))
        {
            sink.Post(Entry("first"));
            sink.Post(Format("{5}", 0));
            // This exception was never thrown and so has no stack trace. The file gets its message
            // on one line and then an empty line.
            sink.Post(Entry("second", e: new IOException("disk")));
            // One line of 100,000 characters, followed by thousands of short ones, must neither be
            // cut nor upset the order.
            sink.Post(Entry(big));
            for (var i = 0; i < 3000; i++)
                sink.Post(Format("line {0}", i));
        }

        const string stamp = "2024-05-06-07-08-09 ";
        Assert.Equal(
            [stamp + "first", stamp + "{5} [FormatException]", stamp + "second", "disk", "", stamp + big,
                .. Enumerable.Range(0, 3000).Select(i => $"{stamp}line {i}")],
            File.ReadAllLines(path));
        File.Delete(path);
    }

    sealed class FullDisk : MemoryStream
    {
        public readonly ManualResetEventSlim HasFailed = new();

        public override void Write(byte[] buffer, int offset, int count)
        {
            if (!HasFailed.IsSet)
            {
                // The event is set before throwing, so the waiting test knows that the first write
                // was reached.
                HasFailed.Set();
                throw new IOException("full");
            }
            base.Write(buffer, offset, count);
        }
    }

    [Fact]
    public void A_file_that_failed_goes_on_once_it_can()
    {
        var disk = new FullDisk();
        using (var writer = new AsyncStreamLineMessageWriter(disk))
        {
            writer.Post(Entry("lost"));
            // Without waiting, both entries could go out in one write and be lost together. The
            // second is posted only once the failing write has begun.
            disk.HasFailed.Wait();
            writer.Post(Entry("kept"));
        }
        Assert.Equal("2024-05-06-07-08-09 kept" + Environment.NewLine, System.Text.Encoding.UTF8.GetString(disk.ToArray()));
    }
}
