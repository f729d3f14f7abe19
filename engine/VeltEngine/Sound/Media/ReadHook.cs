/*
 * Reads count bytes from offset into memory the caller owns.
 */
namespace Sonvex;

public delegate int ReadHook(nint stream, ulong offset, uint count, nint into);
