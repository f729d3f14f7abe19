/*
 * Lends fixed-size blocks of one large array, named by their offsets. GetBufferOffset takes a
 * block and FreeBuffer returns it, while the holder works on Buffer directly. InitBuffer must run
 * before a block is written or freed, since the array is empty until then. One lock guards the
 * bookkeeping.
 */
namespace Weftwright.Logic.Debug;

/// <summary>Blocks of one size in one array, which is made when it is first needed. For all threads.</summary>
public sealed class FixedBlockBufferManager(int totalBytes, int blockSize)
{
    readonly Lock sync = new();
    readonly Stack<int> _freeIndexPool = [];
    /// <summary>
    /// The same offsets as in the stack, kept as a set to find a double free without a search.
    /// </summary>
    readonly HashSet<int> free = [];
    int _currentIndex, _usedCount;

    public byte[] Buffer { get; private set; } = [];
    public int FixedBlockSize => blockSize;
    public int Capacity => totalBytes;
    public int Used => blockSize * _usedCount;

    public void InitBuffer()
    {
        lock (sync)
            if (Buffer.Length == 0)
                Buffer = new byte[totalBytes];
    }

    /// <summary>Where a block begins that nobody uses; -1 when there is none.</summary>
    public int GetBufferOffset()
    {
        lock (sync)
        {
            // Returned blocks go first, then untouched ones in order. With 4096 bytes in blocks of
            // 2048 the offsets are 0 and 2048; the next would be 4096, above 4096 - 2048, so it
            // gives -1.
            if (_freeIndexPool.TryPop(out var offset))
                free.Remove(offset);
            else if (_currentIndex > totalBytes - blockSize)
                return -1;
            else
                (offset, _currentIndex) = (_currentIndex, _currentIndex + blockSize);
            _usedCount++;
            return offset;
        }
    }

    public void FreeBuffer(int offset)
    {
        lock (sync)
        {
            if (!free.Add(offset))
                throw new InvalidOperationException("FixedBlockBufferManager: can not free a memory block twice.");
            if (_usedCount == 0)
                throw new InvalidOperationException("FixedBlockBufferManager: invalid state.");
            _usedCount--;
            _freeIndexPool.Push(offset);
            // Wiped inside the lock, so nobody can take the block before it is clean.
            Buffer.AsSpan(offset, blockSize).Clear();
        }
    }

    public void Reset()
    {
        lock (sync)
        {
            // Offsets start at 0 again while the array stays, so blocks still in use would be lent
            // twice.
            _currentIndex = _usedCount = 0;
            _freeIndexPool.Clear();
            free.Clear();
        }
    }
}
