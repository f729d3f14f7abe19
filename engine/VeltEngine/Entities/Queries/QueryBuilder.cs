namespace VeltEngine.Entities;

/// <summary>Says which entities a query finds.</summary>
public sealed class QueryBuilder(EntityStore store)
{
    readonly List<(ComponentInfo Component, QueryRule Rule)> rules = [];

    /// <summary>Has it, switched on.</summary>
    public QueryBuilder All<A>() where A : unmanaged => Add<A>(QueryRule.All);
    public QueryBuilder All<A, B>() where A : unmanaged where B : unmanaged => All<A>().All<B>();
    public QueryBuilder All<A, B, C>() where A : unmanaged where B : unmanaged where C : unmanaged => All<A, B>().All<C>();
    public QueryBuilder All<A, B, C, D>() where A : unmanaged where B : unmanaged where C : unmanaged where D : unmanaged => All<A, B>().All<C, D>();

    /// <summary>Has at least one of all that are named so, switched on.</summary>
    public QueryBuilder Any<A>() where A : unmanaged => Add<A>(QueryRule.Any);
    public QueryBuilder Any<A, B>() where A : unmanaged where B : unmanaged => Any<A>().Any<B>();

    /// <summary>Does not have it, or switched off.</summary>
    public QueryBuilder None<A>() where A : unmanaged => Add<A>(QueryRule.None);
    public QueryBuilder None<A, B>() where A : unmanaged where B : unmanaged => None<A>().None<B>();

    /// <summary>Has it switched off.</summary>
    public QueryBuilder Disabled<A>() where A : unmanaged => Add<A>(QueryRule.Disabled);
    public QueryBuilder Disabled<A, B>() where A : unmanaged where B : unmanaged => Disabled<A>().Disabled<B>();

    /// <summary>Has it, switched on or off.</summary>
    public QueryBuilder Present<A>() where A : unmanaged => Add<A>(QueryRule.Present);
    public QueryBuilder Present<A, B>() where A : unmanaged where B : unmanaged => Present<A>().Present<B>();

    public EntityQuery Build() => new(store, [.. rules]);

    QueryBuilder Add<T>(QueryRule rule) where T : unmanaged
    {
        rules.Add((ComponentInfo<T>.Value, rule));
        return this;
    }
}
