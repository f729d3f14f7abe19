/*
 * Contract for accepting or rejecting a screen point; the camera may be null.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.UI;

public interface IRaycastFilter { bool IsRaycastLocationValid(Vector2 screen, Camera? cam); }
