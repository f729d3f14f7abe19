/*
 * Lets a handler mark an event as used; InputModule resets the mark before it sends the same key
 * data again.
 */
namespace VeltEngine.EventSystems;

public abstract class AbstractEventData
{
    public bool Used { get; private set; }
    public void Use() => Used = true;
    internal void Reset() => Used = false;
}
