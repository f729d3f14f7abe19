/*
 * Connects the sound engine's file callbacks with the game's files over two separate routes. The
 * synchronous one opens a Stream, keeps it in openStreams under a number and serves reads from it
 * until CloseStream. The asynchronous one passes each call to the installed IAsyncIOHandler, which
 * gives out its own handles and reports the end of a transfer through InvokeAsyncCallback. Both
 * find the file with GetFilePath and answer with Result codes as integers.
 */
using System.Collections.Concurrent;
using Sonvex;
using ZResource;

namespace ZAdareIO;

/// <summary>
/// Answers the sound engine when it reads banks and media. It calls from its own threads; results are its own numbers.
/// </summary>
public static unsafe partial class IO
{
    const int PathLength = 256;
    const int TextName = 1, FileId = 4;

    static readonly ConcurrentDictionary<nint, Stream> openStreams = new();
    /// <summary>
    /// Incremented atomically before use, so the first handle is 1 and 0 stays free to mean no
    /// stream.
    /// </summary>
    static long lastStream;
    static IAsyncIOHandler? _asyncIOHandler;

    static string PersistentDir => ZPath.PersistentDataPath;

    internal static TransferCompletion CompleteTransfer { get; set; } = SoundIo.ZInvokeTransferCallback;

    /// <summary>Before any bank is loaded.</summary>
    public static void InstallPkgStreamManager()
    {
        ZFileWrapper.InitWrapper();
        SoundIo.ZInstallPkgStreamManager(OpenStream, CloseStream, SyncRead);
    }

    public static void InstallAsyncIOHandler(IAsyncIOHandler handler)
    {
        // Set before the callbacks are registered, since the engine may call them from its threads
        // right away and would get NoHandler.
        _asyncIOHandler = handler;
        SoundIo.ZEnableAsyncStreamManager(OpenAsyncStream, CloseAsyncStream, AsyncRead, CancelAsyncStream);
    }

    public static int OpenStream(nint name, int oneCharSize, FileSystemFlags* flags, out nint stream, out uint size)
    {
        (stream, size) = (0, 0);
        if (GetFilePath(name, oneCharSize, flags) is not { } path)
            return (int)Result.Fail;
        // An initialization bank that fails to load still counts as handled: opened is then null,
        // the packages are not searched and the result is FileNotFound. The text cannot be null
        // here, because GetFilePath has already accepted it.
        if (!(oneCharSize == TextName && TryGetInitializationBank(TextOf(name)!, out var opened)))
            opened = ZFileWrapper.ReadStream(TypeOf(path), path);
        if (opened == null)
        {
            ZDebug.LogError("[ZAdareIO] audio file not found: " + path);
            return (int)Result.FileNotFound;
        }
        stream = (nint)Interlocked.Increment(ref lastStream);
        size = (uint)opened.Length;
        openStreams[stream] = opened;
        return (int)Result.Success;
    }

    public static int CloseStream(nint stream)
    {
        // Removing first hides the stream from new reads, and the lock waits for one in progress.
        // A read that had already fetched the stream but locks it afterwards fails in Seek and
        // returns Fail. Unknown handles are ignored.
        if (openStreams.TryRemove(stream, out var closed))
            lock (closed)
                closed.Dispose();
        return (int)Result.Success;
    }

    public static int SyncRead(nint stream, ulong offset, uint count, nint into)
    {
        if (!openStreams.TryGetValue(stream, out var opened))
            return (int)Result.Fail;
        // Seek and read share the stream's one position, so they must not interleave with another
        // read of the same stream.
        lock (opened)
        {
            try
            {
                // An offset beyond long.MaxValue throws here and ends as Fail instead of wrapping
                // to a negative position.
                opened.Seek(checked((long)offset), SeekOrigin.Begin);
            }
            catch (Exception e)
            {
                ZDebug.LogError(e, "file seak error");
                return (int)Result.Fail;
            }
            try
            {
                // Reaching the end early is no error: 100 bytes asked for with 40 left fills 40
                // and still gives Success.
                opened.ReadAtLeast(new Span<byte>((void*)into, checked((int)count)), (int)count, false);
                return (int)Result.Success;
            }
            catch (Exception e)
            {
                ZDebug.LogError(e, "file read error");
                return (int)Result.Fail;
            }
        }
    }

    public static int OpenAsyncStream(nint name, int oneCharSize, FileSystemFlags* flags, out nint stream, out uint size)
    {
        (stream, size) = (0, 0);
        if (_asyncIOHandler is not { } handler)
            return (int)Result.NoHandler;
        if (GetFilePath(name, oneCharSize, flags) is { } path)
            stream = handler.OpenStream(path, out size);
        // Zero covers both a name without a path and a handler that could not open the sound.
        return (int)(stream == 0 ? Result.FileNotFound : Result.Success);
    }

    public static int CloseAsyncStream(nint stream)
    {
        _asyncIOHandler?.CloseStream(stream);
        return (int)Result.Success;
    }

    public static int AsyncRead(nint stream, AsyncIOTransferInfo* transfer)
    {
        if (_asyncIOHandler is not { } handler)
            return (int)Result.NoHandler;
        // Success only says that the transfer was handed over; its outcome arrives through the
        // callback.
        handler.BeginTransfer(stream, transfer);
        return (int)Result.Success;
    }

    public static int CancelAsyncStream(nint stream, AsyncIOTransferInfo* transfer, out bool cancelAll)
    {
        cancelAll = false;
        _asyncIOHandler?.CancelTransfer(stream, transfer, out cancelAll);
        return (int)Result.Success;
    }

    internal static void InvokeAsyncCallback(AsyncIOTransferInfo* transfer, Result result) =>
        CompleteTransfer(transfer->pCallback, transfer, (int)result);

    /// <summary>
    /// Case matters here, and whatever does not end in ".wem" counts as a bank.
    /// </summary>
    internal static ENativeFileType TypeOf(ReadOnlySpan<char> path) => path.EndsWith(".wem") ? ENativeFileType.Wem : ENativeFileType.Bnk;
}
