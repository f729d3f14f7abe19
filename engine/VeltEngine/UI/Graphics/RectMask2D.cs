using VeltEngine.EventSystems;

namespace VeltEngine.UI;

/// <summary>Cuts off what is below it at its rectangle, for the eye and for hits. Masks inside masks cut both.</summary>
public class RectMask2D : UIBehaviour, IRaycastFilter
{
    public virtual bool IsRaycastLocationValid(Vector2 screen, Camera? cam) => RectUtility.Contains((RectTransform)Transform, screen, cam);
}
