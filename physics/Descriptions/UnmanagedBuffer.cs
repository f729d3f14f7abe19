/*
 * Holds a block of the library's memory and gives it back through release_buffer when disposed.
 */
using static VeltEngine.Physics.PhysicsLibrary;

namespace ZPhysx;

/// <summary>Memory that the library made.</summary>
public struct UnmanagedBuffer(nint pointer, int length) : IDisposable
{
    public nint Pointer { get; private set; } = pointer;
    public int Length { get; } = length;

    /// <summary>
    /// Pointer is set to 0 so that a second call releases nothing; a copy made earlier still has
    /// the old pointer.
    /// </summary>
    public void Dispose()
    {
        if (Pointer != 0)
            release_buffer(Pointer);
        Pointer = 0;
    }
}
