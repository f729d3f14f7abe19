/*
 * Rectangular mask behaviour that also filters raycasts, so it can rule on pointer positions.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.UI;

public class RectMask2D : UIBehaviour, IRaycastFilter { public virtual bool IsRaycastLocationValid(Vector2 screen, Camera? cam) => throw null!; }
