namespace Orvex.ZGame;

/// <summary>Gives out numbers from 1 on.</summary>
/// <param name="capacity">how many given back are kept for others; 0 lets numbers only grow</param>
public sealed class SerialUID(int capacity)
{
    readonly Stack<uint> idCache_ = new(capacity);
    uint entityIDSerial_;

    public uint GenUID() => idCache_.TryPop(out var old) ? old : ++entityIDSerial_;

    public void CacheUID(uint uid)
    {
        if (idCache_.Count < capacity)
            idCache_.Push(uid);
    }
}
