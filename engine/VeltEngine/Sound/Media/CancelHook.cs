namespace Sonvex;

/// <summary>A cancelled transfer still ends.</summary>
public unsafe delegate int CancelHook(nint stream, AsyncIOTransferInfo* transfer, out bool all);
