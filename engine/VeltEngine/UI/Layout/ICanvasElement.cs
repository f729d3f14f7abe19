/*
 * Lets CanvasUpdates call an object back; implementers check the stage in Rebuild, as ScrollRect
 * acts at PostLayout.
 */
namespace VeltEngine.UI;

public interface ICanvasElement { Transform Transform { get; } void Rebuild(CanvasStage s); void LayoutComplete(); void GraphicUpdateComplete(); bool IsDestroyed(); }
