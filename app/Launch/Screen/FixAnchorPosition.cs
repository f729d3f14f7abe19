using VeltEngine;

/// <summary>Puts its rectangle back into place whenever it is shown.</summary>
public sealed class FixAnchorPosition : VeltBehaviour
{
    [SerializeField] Vector2 initPosition = default;

    protected override void OnEnable()
    {
        if (Transform is RectTransform rect)
            rect.AnchoredPosition = initPosition;
    }
}
