namespace Zproto;

public interface IAttrWatcher
{
    /// <summary>Remembers the change for later.</summary>
    void MarkChanged(bool value);

    /// <summary>Handles the change now.</summary>
    void OnAttrChanged();

    /// <summary>Which of the two a holder calls.</summary>
    bool IsImmediateExecuteValueChange { get; }
}
