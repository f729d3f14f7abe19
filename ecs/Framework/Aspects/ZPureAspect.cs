namespace Orvex.ZGame.Pure;

/// <summary>A view of an entity through components that it is known to hold. Writers report their changes for the end of the frame.</summary>
public readonly struct ZPureAspect<T1> : IPureAspect<ZPureAspect<T1>>
    where T1 : struct
{
    internal ZPureAspect(ZPureEntity entity) => Entity = entity;

    public ZPureEntity Entity { get; }

    public ZPureReader<T1> Read() => Read<T1>();

    public ZPureWriter<T1> Write() => Write<T1>();

    public ZPureReader<T> Read<T>() where T : struct
    {
        ZPureAspectExtensions.AssertType<T, T1>();
        return Entity.PureComponents.Read<T>();
    }

    public ZPureWriter<T> Write<T>() where T : struct
    {
        ZPureAspectExtensions.AssertType<T, T1>();
        return Entity.PureComponents.Write<T>(WriteNotify.Delay);
    }

    static ZPureAspect<T1> IPureAspect<ZPureAspect<T1>>.Over(ZPureEntity entity) => new(entity);

    static bool IPureAspect<ZPureAspect<T1>>.IsOf(IPureArchetype archetype) =>
        archetype.HasPureComponent<T1>();
}
