namespace Orvex.ZGame.Pure;

/// <summary>All entities whose archetype holds certain components.</summary>
public interface IPureEntityQuery
{
    /// <summary>The callback gets what is published about any of these entities. The result ends with whoever subscribed, not with the query.</summary>
    IDisposable Subscribe<T>(Action<T> callback);
}
