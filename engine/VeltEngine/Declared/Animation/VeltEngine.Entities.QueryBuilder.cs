/*
 * Collects component type filters through chained calls and turns them into an EntityQuery with
 * Build.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Entities;

public sealed class QueryBuilder   // each form for one to four types
{
    public QueryBuilder All<A>() => throw null!;
    public QueryBuilder All<A, B>() => throw null!;
    public QueryBuilder Any<A>() => throw null!;
    public QueryBuilder None<A>() => throw null!;
    public QueryBuilder Disabled<A>() => throw null!;
    public QueryBuilder Present<A>() => throw null!;
    public QueryBuilder IncludeSystemEntities() => throw null!;
    /// <summary>
    /// Ends the chain: the filter methods return a QueryBuilder, while this one returns the query.
    /// </summary>
    public EntityQuery Build() => throw null!;
}
