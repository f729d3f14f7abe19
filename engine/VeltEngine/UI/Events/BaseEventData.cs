/*
 * Adds the event system, possibly null, to the data that handlers receive.
 */
namespace VeltEngine.EventSystems;

public class BaseEventData(EventSystem? s) : AbstractEventData
{
    public EventSystem? EventSystem => s;
}
