using System.Runtime.CompilerServices;

namespace Orvex.ZGame.Pure;

public struct ZPureAspectEnumerator<T1, T2, T3, T4, T5>(ZPureEntityEnumerator entityEnumerator)
    where T1 : struct
    where T2 : struct
    where T3 : struct
    where T4 : struct
    where T5 : struct
{
    ZPureEntityEnumerator _entityEnumerator = entityEnumerator;

    public ZPureAspect<T1, T2, T3, T4, T5> Current { get; private set; }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public bool MoveNext()
    {
        if (!_entityEnumerator.MoveNext())
            return false;
        Current = new(_entityEnumerator.Storage);
        return true;
    }
}
