using System.Runtime.CompilerServices;

namespace Orvex.ZGame.Pure;

public struct ZPureAspectEnumerator<T1>(ZPureEntityEnumerator entityEnumerator)
    where T1 : struct
{
    ZPureEntityEnumerator _entityEnumerator = entityEnumerator;

    public ZPureAspect<T1> Current { get; private set; }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public bool MoveNext()
    {
        if (!_entityEnumerator.MoveNext())
            return false;
        Current = new(_entityEnumerator.Storage);
        return true;
    }
}
