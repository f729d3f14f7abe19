/*
 * An empty marker that limits the type parameter of ExecuteEvents to event interfaces.
 */
namespace VeltEngine.EventSystems;

public interface IUIEventHandler { }
