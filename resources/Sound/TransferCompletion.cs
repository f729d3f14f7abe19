using Sonvex;

namespace ZAdareIO;

/// <summary>Tells the sound engine that a transfer has ended. The transfer is not to be touched afterwards.</summary>
unsafe delegate void TransferCompletion(nint callback, AsyncIOTransferInfo* transfer, int result);
