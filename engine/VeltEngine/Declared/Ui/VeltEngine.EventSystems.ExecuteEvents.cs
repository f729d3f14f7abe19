/*
 * Dispatches UI events to scene nodes, with the type argument naming the handler interface.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.EventSystems;

/// <summary>
/// Execute reports a bool, while the other two return a node that may be null.
/// </summary>
public static class ExecuteEvents { public static bool Execute<T>(Scenode o, BaseEventData d) where T : IUIEventHandler => throw null!; public static Scenode? ExecuteHierarchy<T>(Scenode o, BaseEventData d) where T : IUIEventHandler => throw null!; public static Scenode? GetHandler<T>(Scenode o) where T : IUIEventHandler => throw null!; }
