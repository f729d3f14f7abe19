namespace VeltEngine.UI;

/// <summary>A graphic as its canvas found it: in drawing order, with what the objects above make of it.</summary>
internal readonly record struct CanvasItem(Graphic Graphic, Canvas Canvas, float Alpha, bool TakesHits, int Clip);
