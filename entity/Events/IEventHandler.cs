namespace Orvex.ZGame;

/// <summary>A link in the chain of those who hear one event.</summary>
public interface IEventHandler
{
    IEventHandler? Next { get; set; }

    /// <summary>The handler that was registered, which this link stands for; null while it is registered nowhere.</summary>
    IEventHandler? Source { get; }

    /// <summary>The link for one more registration.</summary>
    IEventHandler GetClonedOrSelf();

    /// <summary>Ends one registration.</summary>
    void DeRef();
}
