namespace Orvex.ZGame;

/// <summary>
/// Holds a callback and is itself its link in a chain of handlers, so that listening allocates nothing.
/// Further registrations of the same handler are links of copies.
/// </summary>
public abstract class ZEventHandlerCloneable : IEventHandler
{
    IEventHandler? source_;
    int refCount_;

    internal ZEventHandlerCloneable? next;

    /// <summary>The one before it; of the first in a chain, the last.</summary>
    internal ZEventHandlerCloneable previous = null!;

    /// <summary>Whose chain it is a link of, and for which event.</summary>
    internal ZEventDispatcher? dispatcher;

    /// <summary>That of the dispatcher when it became a link there.</summary>
    internal int life;

    /// <inheritdoc cref="dispatcher"/>
    /// <remarks>It stays when the chain is left.</remarks>
    internal EEventLocalType type;

    /// <summary>Unregistered while its chain was being called: it leaves the chain afterwards.</summary>
    internal bool isRemoved;

    public IEventHandler? Next
    {
        get => next;
        set => next = value?.GetType() == GetType() ? (ZEventHandlerCloneable)value : null;
    }

    public IEventHandler? Source => dispatcher is { } owner && owner.Life != life ? null : source_;

    public IEventHandler GetClonedOrSelf()
    {
        if (Source is not ZEventHandlerCloneable source)
        {
            source_ = this;
            refCount_ = 1;
            return this;
        }
        source.dispatcher?.HasCopies = true;
        var copy = source.CreateCopy();
        copy.source_ = source;
        source.refCount_++;
        return copy;
    }

    public void DeRef()
    {
        if (Source != this)
            throw new InvalidOperationException("cannot deref a cloned handler");
        if (--refCount_ == 0)
            source_ = null;
    }

    /// <summary>Belongs to no chain any more. The chain itself is its dispatcher's.</summary>
    internal void Leave()
    {
        (next, previous, dispatcher, isRemoved) = (null, null!, null, false);
        Source!.DeRef();
    }

    protected abstract ZEventHandlerCloneable CreateCopy();
}
