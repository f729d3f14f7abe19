namespace Sonvex;

/// <summary>Starts a transfer, which ends with <see cref="SoundIo.ZInvokeTransferCallback"/>.</summary>
public unsafe delegate int AsyncReadHook(nint stream, AsyncIOTransferInfo* transfer);
