namespace Orvex.ZUi;

/// <summary>Makes an object and all below it larger or smaller together, by their sizes and not by their scale.</summary>
public sealed class ZUISyncScaleByAnchorPos : VeltBehaviour, IWidget
{
    [SerializeField] Vector2 defaultSize_;

    /// <summary>They keep their size; what is below them does not.</summary>
    [SerializeField] List<Scenode> ignoreGos_ = [];

    readonly List<(RectTransform Rect, Vector2 Size)> caches_ = [];

    public string DefaultName => "SyncScale";
    public string ShortName => "SyncScale";

    public void Init() { }

    public void UnInit() { }

    public void ClearAll() { }

    /// <summary>The present sizes are those from which all others follow.</summary>
    public void CollectChildRect()
    {
        caches_.Clear();
        Collect(Transform);
    }

    public void ResetSize() => SetSize(Vector2.One, true);

    /// <param name="ratioOrSize">An axis with 0 stays as it is.</param>
    public void SetSize(Vector2 ratioOrSize, bool isRatio)
    {
        if (caches_.Count == 0)
            return;
        var ratio = isRatio ? ratioOrSize : new(ratioOrSize.X / defaultSize_.X, ratioOrSize.Y / defaultSize_.Y);
        Resize((RectTransform)Transform, defaultSize_, ratio);
        foreach (var (rect, size) in caches_)
            if (rect)
                Resize(rect, size, ratio);
    }

    static void Resize(RectTransform rect, Vector2 size, Vector2 ratio)
    {
        if (ratio.X > 0)
            rect.SetSizeWithCurrentAnchors(Axis.Horizontal, ratio.X * size.X);
        if (ratio.Y > 0)
            rect.SetSizeWithCurrentAnchors(Axis.Vertical, ratio.Y * size.Y);
    }

    void Collect(Transform parent)
    {
        for (var i = 0; i < parent.ChildCount; i++)
        {
            var child = parent.GetChild(i);
            if (child is RectTransform rect && !ignoreGos_.Contains(child.Scenode))
                caches_.Add((rect, rect.Rect.Size));
            Collect(child);
        }
    }
}
