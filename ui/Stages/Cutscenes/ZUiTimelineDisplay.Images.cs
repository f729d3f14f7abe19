using Cutscene;
using VeltEngine;

namespace Orvex.ZUi;

// Pictures that a story lays over the screen. Scripts make them, and say which stands for which address.
partial class ZUiTimelineDisplay
{
    readonly Dictionary<string, (RectTransform Rect, CanvasGroup Look)> images_ = [];

    public void SetCutsceneImageDict(string? addrKey, RectTransform? rect)
    {
        if (!string.IsNullOrEmpty(addrKey) && rect is not null && rect)
            images_.TryAdd(addrKey, (rect, rect.Scenode.GetComponent<CanvasGroup>() ?? rect.Scenode.AddComponent<CanvasGroup>()));
    }

    public void ClearCutsceneImageDict() => images_.Clear();

    /// <summary>Its middle stays where it is, whatever point it grows from.</summary>
    public void CutsceneImageUpdate(CutsceneImageData imageData)
    {
        if (imageData.ImageAddress is not { } address || !images_.TryGetValue(address, out var image) || !image.Rect)
            return;
        var (rect, size) = (image.Rect, image.Rect.SizeDelta);
        rect.Pivot = imageData.Pivot;
        rect.AnchoredPosition = new(size.X * (imageData.Pivot.X - 0.5f), size.Y * (imageData.Pivot.Y - 0.5f));
        rect.LocalScale = Vector3.One * imageData.Size;
        image.Look.Alpha = imageData.Weight;
    }
}
