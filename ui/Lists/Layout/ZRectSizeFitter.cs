namespace Orvex.ZUi;

/// <summary>Sizes its rectangle when it is told to, after others and within limits. A limit of -1 is none.</summary>
public sealed class ZRectSizeFitter : VeltBehaviour
{
    [SerializeField] bool isUseWidthOffest_;
    [SerializeField] float widthMin_ = -1;
    [SerializeField] float widthMax_ = -1;
    [SerializeField] float widthOffest_;
    [SerializeField] RectTransform? widthRect_;
    [SerializeField] bool isUseHeghtOffest_;
    [SerializeField] float heightMin_ = -1;
    [SerializeField] float heightMax_ = -1;
    [SerializeField] float heightOffest_;
    [SerializeField] RectTransform? heightRect_;

    public void RefreshRectSize(float minWidth, float minHeight)
    {
        var rect = (RectTransform)Transform;
        if (isUseWidthOffest_)
            rect.SetWidth(Limit(Math.Max(minWidth, widthRect_ ? widthRect_!.Rect.Width + widthOffest_ : 0), widthMin_, widthMax_));
        if (isUseHeghtOffest_)
            rect.SetHeight(Limit(Math.Max(minHeight, heightRect_ ? heightRect_!.Rect.Height + heightOffest_ : 0), heightMin_, heightMax_));
    }

    /// <summary>Where the limits cross, the upper one holds.</summary>
    static float Limit(float size, float min, float max)
    {
        size = Math.Max(size, Math.Max(min, 0));
        return max > -1 ? Math.Min(size, max) : size;
    }
}
