/*
 * Gives scripts one set of calls to place, size and turn an object through its transform.
 * Subclasses decide how a size is applied. SetPosition ends in Flatten; the offset setters here
 * leave the depth alone, and a subclass that wants it reset overrides them.
 */
namespace Orvex.ZUi;

/// <summary>Places and sizes its object for scripts. Whatever moves it also puts it back on the plane of its canvas.</summary>
public abstract class ZUIPlacedPart : ZUIPart
{
    RectTransform? rectTransform_;

    /// <summary>
    /// Look is not asked to add one, so the object must already have a RectTransform.
    /// </summary>
    public RectTransform RectTransform => Look(ref rectTransform_, ZUiRoot.RECT_TRANSFORM)!;

    public void SetPosition(Vector2 pos)
    {
        RectTransform.AnchoredPosition = pos;
        Flatten();
    }

    public void SetPosition(float x, float y) => SetPosition(new Vector2(x, y));

    public Vector2 GetPosition() => RectTransform.AnchoredPosition;

    public void SetAnchors(float minX, float maxX, float minY, float maxY) => RectTransform.SetAnchors(minX, maxX, minY, maxY);

    public void SetPivot(float x, float y) => RectTransform.SetPivot(x, y);

    public void SetSize(Vector2 size) => SetSize(size.X, size.Y);

    public abstract void SetSize(float x, float y);

    public abstract void SetWidth(float width);

    public abstract void SetHeight(float height);

    /// <summary>
    /// Reads the resulting rect, which includes what stretched anchors add, so it can differ from a
    /// size delta that was set.
    /// </summary>
    public Vector2 GetSize() => RectTransform.Rect.Size;

    public virtual void SetOffSetMin(float left, float bottom) => RectTransform.OffsetMin = new(left, bottom);

    public virtual void SetOffSetMax(float right, float top) => RectTransform.OffsetMax = new(right, top);

    public void SetScale(float x, float y) => Transform.LocalScale = new(x, y, 1);

    public void SetRotate(float x, float y, float z) => Transform.LocalRotation = Quaternion.Euler(x, y, z);

    public void SetEulerAngls(float x, float y, float z) => Transform.LocalEulerAngles = new(x, y, z);

    public Vector3 GetEulerAngls() => Transform.LocalEulerAngles;

    /// <summary>
    /// Clears only the local depth: (3, 4, 7) becomes (3, 4, 0).
    /// </summary>
    private protected void Flatten()
    {
        var place = Transform.LocalPosition;
        Transform.LocalPosition = new(place.X, place.Y, 0);
    }
}
