/*
 * Selectable.SpriteOf picks from these; the normal state has no entry.
 */
namespace VeltEngine.UI;

[Serializable] public struct SpriteState { public Sprite? Highlighted, Pressed, Selected, Disabled; }
