using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>Places children of different sizes when it is told to, and takes the size of the whole.</summary>
public abstract class FlowLayout : VeltBehaviour
{
    public float MaxHight, MaxWidth;
    public float Top, Bottom, Left, Right;
    public float Spacing;

    /// <summary>Whether the whole sets the own width and height.</summary>
    public bool influenceX = true, influenceY = true;

    public void ClearAll() { }

    public void SetLayoutGroup()
    {
        var (size, rect) = (PlaceChildren(), (RectTransform)Transform);
        size = new(influenceX ? size.X : rect.SizeDelta.X, influenceY ? size.Y : rect.SizeDelta.Y);
        if (GetComponent<LayoutElement>() is { } element)
            (element.minWidth, element.minHeight) = (size.X, size.Y);
        else
            rect.SizeDelta = size;
        LayoutRebuilder.ForceRebuild(rect);
    }

    /// <returns>The size of the whole.</returns>
    private protected abstract Vector2 PlaceChildren();
}
