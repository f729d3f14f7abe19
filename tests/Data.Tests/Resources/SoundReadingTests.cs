/*
 * Tests how the sound engine's reads are served from packages: IO turns names into paths and reads
 * banks at once, and ZAsyncIOHandler reads sounds in the background. One package of known bytes
 * and a hand-written table of three sounds stand behind all tests. A transfer is begun on an open
 * stream, read after Submit or by the loop of StartAsync, and ends in IO.CompleteTransfer, which
 * is replaced here so that results land in a queue. Buffers are unmanaged and live until Dispose.
 */
using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using DAraz;
using Sonvex;
using VeltEngine;
using ZAdareIO;
using ZResource;

namespace Data.Tests;

[Collection(nameof(TableFiles))]   // the file layer is one for the process
public sealed unsafe class SoundReadingTests : IDisposable
{
    const int Success = (int)Result.Success, Fail = (int)Result.Fail, NotFound = (int)Result.FileNotFound;

    /// <summary>
    /// Byte i holds i * 7 modulo 256, for example 188 at 100. The values repeat only after 256
    /// bytes, so a read at a slightly wrong offset shows.
    /// </summary>
    static readonly byte[] package = [.. Enumerable.Range(0, 2000).Select(i => (byte)(i * 7))];

    readonly string folder = Directory.CreateTempSubdirectory("sounds").FullName;
    /// <summary>
    /// Transfers may end on other threads, so the queue has to be a concurrent one.
    /// </summary>
    readonly ConcurrentQueue<(nint Transfer, int Result)> ended = new();
    /// <summary>
    /// Blocks are freed together at the end, never by a single test step, as a read may still be
    /// writing into them.
    /// </summary>
    readonly List<nint> memory = [];
    readonly CancellationTokenSource stop = new();
    readonly ZAsyncIOHandler handler = new();

    public SoundReadingTests()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        IO.CompleteTransfer = (_, transfer, result) => ended.Enqueue(((nint)transfer, result));
        File.WriteAllBytes(folder + "/m1.pkg", package);
        ZFileWrapper.PreRegisterAudio(folder + "/m1.pkg");
        using var table = new MemoryStream();
        using var writer = new BinaryWriter(table);
        writer.Write(3);
        // The first two sounds lie side by side, 100 to 1000 and 1000 to 1500. The third claims
        // 1500 to 2500, though the package ends at 2000.
        foreach (var (name, offset, length) in new[] { ("a.wem", 100, 900), ("English/VO_Hero.bnk", 1000, 500), ("cut.wem", 1500, 1000) })
        {
            // Sounds are stored by a hash of the lower-case name, so lookups ignore case.
            writer.Write(ZMisc.Hash33Lower(name));
            writer.Write((byte)0);
            writer.Write((ushort)1);
            writer.Write(offset);
            writer.Write(length);
        }
        table.Position = 0;
        ZFileWrapper.RecordAllAudioInfo(new BinaryReader(table));
        SoundEngine.Language = "English";
    }

    public void Dispose()
    {
        // Reading is stopped and the file layer closed before the buffers are freed further down.
        stop.Cancel();
        IO.CompleteTransfer = SoundIo.ZInvokeTransferCallback;
        SoundEngine.Language = "";
        ZFileWrapper.UnInitWrapper();
        EngineHost.Stop();
        memory.ForEach(Marshal.FreeHGlobal);
        Directory.Delete(folder, true);
    }

    nint Keep(nint pointer)
    {
        memory.Add(pointer);
        return pointer;
    }

    nint Name(string text) => Keep(Marshal.StringToHGlobalAnsi(text));

    /// <summary>
    /// The position counts from the start of the sound, not of the package.
    /// </summary>
    AsyncIOTransferInfo* Transfer(int position, int count)
    {
        var transfer = (AsyncIOTransferInfo*)Keep(Marshal.AllocHGlobal(sizeof(AsyncIOTransferInfo)));
        *transfer = new() { uFilePosition = (ulong)position, uRequestedSize = (uint)count, pBuffer = Keep(Marshal.AllocHGlobal(count)), pUserData = 5 };
        // Fresh unmanaged memory holds arbitrary bytes. Clearing it lets a test see which bytes
        // were never written.
        new Span<byte>((void*)transfer->pBuffer, count).Clear();
        return transfer;
    }

    static byte[] Read(AsyncIOTransferInfo* transfer) => new Span<byte>((void*)transfer->pBuffer, (int)transfer->uRequestedSize).ToArray();

    void WaitFor(int count) => Wait.Until(() => ended.Count == count, null, () => $"{ended.Count} of {count} transfers ended");

    /// <summary>
    /// Single throws if a transfer ended twice or not at all.
    /// </summary>
    int ResultOf(AsyncIOTransferInfo* transfer) => ended.Single(end => end.Transfer == (nint)transfer).Result;

    /// <summary>
    /// A bank whose name starts with VO_ goes into the folder of the current language; vo is too
    /// short for that and stays as it is. An empty name has no path.
    /// </summary>
    [Theory]
    [InlineData("Theme.bnk", "Theme.bnk")]
    [InlineData("VO_Hero.bnk", "English/VO_Hero.bnk")]
    [InlineData("vo", "vo")]
    [InlineData("", null)]
    public void Voices_lie_with_their_language(string name, string? path)
    {
        Assert.Equal(path, IO.GetFilePath(Name(name), 1, null));
        var flags = new FileSystemFlags { bIsLanguageSpecific = 1 };
        Assert.Equal("Media/English/1234.wem", IO.GetFilePath(1234, 4, &flags));
        Assert.Equal("Media/1234.wem", IO.GetFilePath(1234, 4, null));
        // A name that is too long gives null instead of a shortened path.
        Assert.Null(IO.GetFilePath(Name(new string('a', 300)), 1, null));
        Assert.Null(IO.GetFilePath(Name(name), 2, null));
    }

    [Fact]
    public void Banks_are_read_at_once()
    {
        var into = Keep(Marshal.AllocHGlobal(10));
        // Found as English/VO_Hero.bnk: the prefix adds the language, and case does not matter.
        Assert.Equal(Success, IO.OpenStream(Name("vo_hero.bnk"), 1, null, out var stream, out var size));
        Assert.Equal((500u, Success), (size, IO.SyncRead(stream, 20, 10, into)));
        // The bank starts at 1000, so position 20 is byte 1020 of the package.
        Assert.Equal(package[1020..1030], new Span<byte>((void*)into, 10).ToArray());
        Assert.Equal(Success, IO.CloseStream(stream));
        Assert.Equal(Fail, IO.SyncRead(stream, 0, 10, into));
        Assert.Equal(NotFound, IO.OpenStream(Name("none.bnk"), 1, null, out _, out _));

        // Needed before any package is open.
        File.WriteAllText(Directory.CreateDirectory(Application.PersistentDataPath + "/Resources") + "/Init.bnk", "first");
        // Init.bnk is not in the table and is read as a loose file from Resources; its size is the
        // 5 letters of the text.
        Assert.Equal((Success, 5u), (IO.OpenStream(Name("Init.bnk"), 1, null, out stream, out size), size));
        IO.CloseStream(stream);
    }

    [Fact]
    public void Sounds_of_one_package_share_an_open_file()
    {
        var first = handler.OpenStream("a.wem", out var size);
        var second = handler.OpenStream("English/vo_hero.bnk", out _);
        // Both sounds lie in m1.pkg, so the file is opened once.
        Assert.Equal((900u, 1), (size, handler.OpenFiles));
        Assert.Equal(0, handler.OpenStream("none.wem", out _));

        // The late transfer asks for 800 to 1000 of a sound that is 900 long, so half of it lies
        // past the end.
        AsyncIOTransferInfo* late = Transfer(800, 200), early = Transfer(0, 50), cancelled = Transfer(10, 10), other = Transfer(5, 10);
        handler.BeginTransfer(first, late);
        handler.BeginTransfer(first, early);
        handler.BeginTransfer(first, cancelled);
        handler.BeginTransfer(second, other);
        // The other transfers of the stream go on, so all comes back false.
        handler.CancelTransfer(first, cancelled, out var all);
        // What was accepted is read even though its sound is closed meanwhile.
        handler.CloseStream(first);
        // Closing a stream twice must not give up the hold that the second sound has on the file.
        handler.CloseStream(first);
        handler.CloseStream(second);
        // Both sounds are closed, but the accepted transfers still keep the file open.
        Assert.Equal((false, 1), (all, handler.OpenFiles));
        handler.Submit(default);
        WaitFor(4);
        Assert.All(ended, end => Assert.Equal(Success, end.Result));
        Assert.Equal(package[100..150], Read(early));
        Assert.Equal([.. package[900..1000], .. new byte[100]], Read(late));   // nothing of the next sound
        Assert.Equal(package[1005..1015], Read(other));
        // A cancelled transfer still ends with Success, but its buffer is left untouched.
        Assert.Equal(new byte[10], Read(cancelled));
        // The file may close slightly after the last transfer has ended, so this waits instead of
        // asserting.
        Wait.Until(() => handler.OpenFiles == 0);
    }

    [Fact]
    public void Transfers_that_cannot_be_read_fail()
    {
        var cut = handler.OpenStream("cut.wem", out _);
        // The first reads exactly up to the end of the package. The second wants 1900 to 2100,
        // inside the sound's stated length but past the end of the file. The third uses a stream
        // that was never opened.
        AsyncIOTransferInfo* whole = Transfer(0, 500), beyond = Transfer(400, 200), closed = Transfer(0, 10);
        handler.BeginTransfer(cut, whole);
        handler.BeginTransfer(cut, beyond);
        handler.BeginTransfer(99, closed);
        handler.Submit(default);
        WaitFor(3);
        Assert.Equal((Success, Fail, Fail), (ResultOf(whole), ResultOf(beyond), ResultOf(closed)));
    }

    [Fact]
    public void Nothing_waits_once_the_sound_engine_stops()
    {
        // The loop submits transfers as the engine steps, so this test does not call Submit.
        handler.StartAsync(stop.Token).Forget();
        var sound = handler.OpenStream("a.wem", out _);
        AsyncIOTransferInfo* read = Transfer(0, 10), waiting = Transfer(0, 10), late = Transfer(0, 10);
        handler.BeginTransfer(sound, read);
        LocalServer.StepUntil(() => ended.Count == 1);
        handler.BeginTransfer(sound, waiting);
        // No step has run since the transfer before was begun, so it is still queued and must be
        // failed by the stop. The one begun afterwards must fail too, or the sound engine would
        // wait for it forever.
        stop.Cancel();
        handler.BeginTransfer(sound, late);
        WaitFor(3);
        Assert.Equal((Success, Fail, Fail), (ResultOf(read), ResultOf(waiting), ResultOf(late)));
        Assert.Equal(0, handler.OpenStream("a.wem", out _));
    }

    [Fact]
    public void Opening_reading_and_closing_on_many_threads_leaves_nothing_open()
    {
        // Transfer i reads 10 bytes at position i, so each has its own expected bytes: number 5
        // gets 105 to 115 of the package.
        var transfers = Enumerable.Range(0, 400).Select(i => (nint)Transfer(i, 10)).ToArray();
        Parallel.ForEach(transfers, new() { MaxDegreeOfParallelism = 8 }, transfer =>
        {
            var sound = handler.OpenStream("a.wem", out _);
            handler.BeginTransfer(sound, (AsyncIOTransferInfo*)transfer);
            handler.CloseStream(sound);
            // Opening, beginning and closing may overlap freely, but Submit is called by one
            // thread at a time.
            lock (handler)
                handler.Submit(default);
        });
        WaitFor(transfers.Length);
        for (var i = 0; i < transfers.Length; i++)
            Assert.Equal(package[(100 + i)..(110 + i)], Read((AsyncIOTransferInfo*)transfers[i]));
        Wait.Until(() => handler.OpenFiles == 0);
    }
}
