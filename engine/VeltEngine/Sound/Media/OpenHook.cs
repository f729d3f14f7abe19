namespace Sonvex;

/// <param name="name">For a character size of 1 a zero-ended 8-bit text, for 4 the number of a file.</param>
public unsafe delegate int OpenHook(nint name, int charSize, FileSystemFlags* flags, out nint stream, out uint size);
