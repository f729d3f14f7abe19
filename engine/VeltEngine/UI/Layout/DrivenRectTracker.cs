/*
 * Stores nothing: both methods are empty, so calls have no effect.
 */
namespace VeltEngine.UI;

public struct DrivenRectTracker { public readonly void Add(object owner, RectTransform r, DrivenProperties p) { } public readonly void Clear() { } }
