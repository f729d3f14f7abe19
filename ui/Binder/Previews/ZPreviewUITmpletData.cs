namespace Orvex.ZUi;

/// <summary>A template that authors see inside another one, and where.</summary>
[Serializable]
public sealed class ZPreviewUITmpletData
{
    public Scenode? Tmplet;
    public Vector2 AnchoredPosition, OffsetMax, OffsetMin, AnchorMin, AnchorMax, Pivot;
}
