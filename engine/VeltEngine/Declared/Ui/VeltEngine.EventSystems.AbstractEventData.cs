/*
 * Root of the event data types, carrying the used state that handlers share.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.EventSystems;

public abstract class AbstractEventData { public bool Used => throw null!; public void Use() => throw null!; }
