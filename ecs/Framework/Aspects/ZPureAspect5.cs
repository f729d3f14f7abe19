namespace Orvex.ZGame.Pure;

/// <summary>A view of an entity through several components.</summary>
public readonly struct ZPureAspect<T1, T2, T3, T4, T5> : IPureAspect<ZPureAspect<T1, T2, T3, T4, T5>>
    where T1 : struct
    where T2 : struct
    where T3 : struct
    where T4 : struct
    where T5 : struct
{
    readonly ZPureComponentStorage storage;

    internal ZPureAspect(ZPureComponentStorage storage) => this.storage = storage;

    public ZPureEntity Entity => storage?.Entity!;

    public ZPureReader<T> Read<T>() where T : struct
    {
        ZPureAspectExtensions.AssertType<T, T1, T2, T3, T4, T5>();
        return storage.Read<T>();
    }

    public ZPureWriter<T> Write<T>() where T : struct
    {
        ZPureAspectExtensions.AssertType<T, T1, T2, T3, T4, T5>();
        return storage.Write<T>(WriteNotify.Delay);
    }

    static ZPureAspect<T1, T2, T3, T4, T5> IPureAspect<ZPureAspect<T1, T2, T3, T4, T5>>.Over(ZPureEntity entity) => new(entity.PureComponents);

    static bool IPureAspect<ZPureAspect<T1, T2, T3, T4, T5>>.IsOf(IPureArchetype archetype) =>
        archetype.HasPureComponent<T1>() && archetype.HasPureComponent<T2>() && archetype.HasPureComponent<T3>() && archetype.HasPureComponent<T4>() && archetype.HasPureComponent<T5>();
}
