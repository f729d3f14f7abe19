namespace Orvex.ZGame.Pure;

/// <summary>A view of an entity through components that it is known to hold. Writers report their changes for the end of the frame.</summary>
public readonly struct ZPureAspect<T1> : IPureAspect<ZPureAspect<T1>>
    where T1 : struct
{
    readonly ZPureComponentStorage storage;

    internal ZPureAspect(ZPureComponentStorage storage) => this.storage = storage;

    public ZPureEntity Entity => storage?.Entity!;

    public ZPureReader<T1> Read() => Read<T1>();

    public ZPureWriter<T1> Write() => Write<T1>();

    public ZPureReader<T> Read<T>() where T : struct
    {
        ZPureAspectExtensions.AssertType<T, T1>();
        return storage.Read<T>();
    }

    public ZPureWriter<T> Write<T>() where T : struct
    {
        ZPureAspectExtensions.AssertType<T, T1>();
        return storage.Write<T>(WriteNotify.Delay);
    }

    static ZPureAspect<T1> IPureAspect<ZPureAspect<T1>>.Over(ZPureEntity entity) => new(entity.PureComponents);

    static bool IPureAspect<ZPureAspect<T1>>.IsOf(IPureArchetype archetype) =>
        archetype.HasPureComponent<T1>();
}
