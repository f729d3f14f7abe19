/*
 * Event data that keeps the event system it was built with, possibly null.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.EventSystems;

public class BaseEventData(EventSystem? s) : AbstractEventData { public EventSystem? EventSystem => s; }
