using Sonvex;

namespace ZAdareIO;

/// <summary>Reads sounds for the sound engine while that goes on. Called from its threads.</summary>
public unsafe interface IAsyncIOHandler
{
    /// <summary>Gives a handle, 0 for a sound that cannot be read.</summary>
    nint OpenStream(ReadOnlySpan<char> name, out uint size);

    void CloseStream(nint stream);

    /// <summary>Every transfer is completed once, whatever becomes of it.</summary>
    void BeginTransfer(nint stream, AsyncIOTransferInfo* transfer);

    void CancelTransfer(nint stream, AsyncIOTransferInfo* transfer, out bool cancelAll);
}
