/*
 * Asks a component whether a screen point counts as a hit.
 */
namespace VeltEngine.UI;

public interface IRaycastFilter { bool IsRaycastLocationValid(Vector2 screen, Camera? cam); }
