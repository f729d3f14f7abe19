/*
 * Holds a group's padding; instances compare by reference, so the group's setter notices a new
 * object, not an edited field.
 */
namespace VeltEngine.UI;

[Serializable] public sealed class RectOffset { public int Left, Right, Top, Bottom; }
