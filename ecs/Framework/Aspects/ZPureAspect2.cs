namespace Orvex.ZGame.Pure;

/// <summary>A view of an entity through several components.</summary>
public readonly struct ZPureAspect<T1, T2> : IPureAspect<ZPureAspect<T1, T2>>
    where T1 : struct
    where T2 : struct
{
    readonly ZPureComponentStorage storage;

    internal ZPureAspect(ZPureComponentStorage storage) => this.storage = storage;

    public ZPureEntity Entity => storage?.Entity!;

    public ZPureReader<T> Read<T>() where T : struct
    {
        ZPureAspectExtensions.AssertType<T, T1, T2>();
        return storage.Read<T>();
    }

    public ZPureWriter<T> Write<T>() where T : struct
    {
        ZPureAspectExtensions.AssertType<T, T1, T2>();
        return storage.Write<T>(WriteNotify.Delay);
    }

    static ZPureAspect<T1, T2> IPureAspect<ZPureAspect<T1, T2>>.Over(ZPureEntity entity) => new(entity.PureComponents);

    static bool IPureAspect<ZPureAspect<T1, T2>>.IsOf(IPureArchetype archetype) =>
        archetype.HasPureComponent<T1>() && archetype.HasPureComponent<T2>();
}
