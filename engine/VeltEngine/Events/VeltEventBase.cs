namespace VeltEngine.Events;

/// <summary>Listeners that code adds; they are never stored.</summary>
public abstract class VeltEventBase
{
    public abstract void RemoveAllListeners();
}
