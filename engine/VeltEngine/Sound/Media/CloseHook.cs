/*
 * Gives the signature of a function that closes a stream.
 */
namespace Sonvex;

public delegate int CloseHook(nint stream);
