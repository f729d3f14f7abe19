/*
 * Passes the engine's file access on to installed hooks, one set for banks and one for streamed
 * media. ReadBank opens, reads and closes in one call, while OpenMedia leaves the stream open for
 * Begin, Cancel and Close. A transfer taken by Begin ends in ZInvokeTransferCallback, which finds
 * its StreamChunk through the callback handle.
 */
using System.Text;

namespace Sonvex;

/// <summary>The sound engine opens no files itself: it asks the hooks that are installed here, from any of its threads.</summary>
public static unsafe class SoundIo
{
    const int TextName = 1, FileId = 4;

    static (OpenHook Open, CloseHook Close, ReadHook Read)? blocking;
    static (OpenHook Open, CloseHook Close, AsyncReadHook Read, CancelHook Cancel)? streaming;

    /// <summary>For banks.</summary>
    public static int ZInstallPkgStreamManager(OpenHook open, CloseHook close, ReadHook read)
    {
        blocking = (open, close, read);
        return (int)Result.Success;
    }

    /// <summary>For sounds that are read while they play.</summary>
    public static int ZEnableAsyncStreamManager(OpenHook open, CloseHook close, AsyncReadHook read, CancelHook cancel)
    {
        streaming = (open, close, read, cancel);
        return (int)Result.Success;
    }

    /// <summary>Ends a transfer. From any thread.</summary>
    public static void ZInvokeTransferCallback(nint callback, AsyncIOTransferInfo* transfer, int result) =>
        StreamChunk.Of(callback).End(result == (int)Result.Success);

    /// <summary>
    /// After a failed read content still has the file's full length, so only the result tells
    /// whether it holds anything.
    /// </summary>
    internal static Result ReadBank(string name, out byte[] content)
    {
        content = [];
        if (blocking is not { } hooks)
            return Result.NoHandler;
        if (Open(hooks.Open, name, out var stream, out var size) is var opened and not Result.Success)
            return opened;
        content = new byte[size];
        fixed (byte* into = content)
        {
            // An empty array is fixed as a null pointer, so an empty file counts as read without
            // asking the hook.
            var result = size == 0 ? Result.Success : (Result)hooks.Read(stream, 0, size, (nint)into);
            hooks.Close(stream);
            return result;
        }
    }

    internal static Result OpenMedia(string name, out nint stream, out uint size)
    {
        (stream, size) = (0, 0);
        return streaming is { } hooks ? Open(hooks.Open, name, out stream, out size) : Result.NoHandler;
    }

    internal static Result OpenMedia(uint id, bool ofLanguage, out nint stream, out uint size)
    {
        (stream, size) = (0, 0);
        // Lives on the stack, so the hook may use the pointer only during the call.
        var flags = new FileSystemFlags { bIsLanguageSpecific = ofLanguage ? (byte)1 : (byte)0, bIsAutomaticStream = 1 };
        // The number itself travels in the name argument, and FileId tells the hook not to follow
        // it as a pointer.
        return streaming is { } hooks ? (Result)hooks.Open((nint)id, FileId, &flags, out stream, out size) : Result.NoHandler;
    }

    /// <summary>False when the transfer was not taken and will not end.</summary>
    internal static bool Begin(nint stream, AsyncIOTransferInfo* transfer) =>
        streaming is { } hooks && hooks.Read(stream, transfer) == (int)Result.Success;

    /// <summary>
    /// Frees nothing: the chunk keeps its memory until the transfer has ended.
    /// </summary>
    internal static void Cancel(nint stream, AsyncIOTransferInfo* transfer) => streaming?.Cancel(stream, transfer, out _);

    internal static void Close(nint stream) => streaming?.Close(stream);

    static Result Open(OpenHook open, string name, out nint stream, out uint size)
    {
        // Characters beyond Latin-1 become question marks. The text is pinned only for the call.
        fixed (byte* text = Encoding.Latin1.GetBytes(name + '\0'))
            return (Result)open((nint)text, TextName, null, out stream, out size);
    }
}
