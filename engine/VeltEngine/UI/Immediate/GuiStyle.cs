namespace VeltEngine.UI.Immediate;

/// <summary>The look of a control. A colour without alpha draws nothing.</summary>
public sealed record GuiStyle
{
    public float FontSize { get; init; } = 20;
    public Color TextColor { get; init; } = Color.White;
    public Color Background { get; init; }
    /// <summary>Takes the place of <see cref="Background"/> under the pointer.</summary>
    public Color Hovered { get; init; }
    public TextAnchor Alignment { get; init; }
    /// <summary>Between the edges and what is inside.</summary>
    public float Padding { get; init; }
}
