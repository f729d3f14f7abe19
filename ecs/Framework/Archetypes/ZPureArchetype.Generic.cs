namespace Orvex.ZGame.Pure;

public class ZPureArchetype<T> : ZPureArchetype, IPureArchetype<T> where T : ZPureEntity
{
    public ZPureArchetype() => PureComponentStorageType = StorageTypeOf(typeof(T));
}
