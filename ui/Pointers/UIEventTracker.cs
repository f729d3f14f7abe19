using VeltEngine.EventSystems;

namespace Orvex.ZUi;

/// <summary>Tells when the size of its rectangle has changed.</summary>
public sealed class UIEventTracker : UIBehaviour
{
    public Action? OnRectTransformDimensionsChangeEvent;

    protected override void OnRectTransformDimensionsChange() => OnRectTransformDimensionsChangeEvent?.Invoke();
}
