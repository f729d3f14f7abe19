/*
 * Resizes its own rectangle whenever the text of the field beside it changes. Awake notes the
 * starting size and hands font size and line type to the field. Fit listens only between OnEnable
 * and OnDisable; it asks the layout system for the preferred size and turns that into a height of
 * whole lines.
 */
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>Lets the plain field beside it grow with what is typed, in lines of one height.</summary>
public sealed class InputContentSize : VeltBehaviour
{
    const int LineHeight = 16, OneLine = 30, Margin = 14;

    public int fontSize = 14;

    /// <summary>It takes several lines.</summary>
    public bool fixedWidth = true;
    public Vector2 originalSize;
    public int maxHight = 94;

    RectTransform? m_Rect;
    InputFieldBase<Text>? _inputField;

    RectTransform Rect => m_Rect ??= (RectTransform)Transform;
    InputFieldBase<Text>? Field => _inputField ??= GetComponent<InputFieldBase<Text>>();

    protected override void Awake()
    {
        originalSize = new(Rect.Rect.Width, Rect.Rect.Height);
        if (Field is not { } field)
            return;
        if (field.TextComponent is { } text)
            text.FontSize = fontSize;
        if (field.Placeholder is Text placeholder)
            placeholder.FontSize = fontSize;
        field.LineType = fixedWidth ? LineType.MultiLineNewline : LineType.SingleLine;
    }

    protected override void OnEnable() => Field?.OnValueChanged.AddListener(Fit);

    protected override void OnDisable() => Field?.OnValueChanged.RemoveListener(Fit);

    void Fit(string _)
    {
        if (!fixedWidth)
            Rect.SetSizeWithCurrentAnchors(Axis.Horizontal, LayoutUtility.GetPreferredSize(Rect, Axis.Horizontal));
        var preferred = LayoutUtility.GetPreferredSize(Rect, Axis.Vertical);
        // Under 32 the height is 30, and from 94 on it stays at maxHight. Between them the cast
        // drops the part of a line: 50 gives 3 lines, 3 * 16 + 14 = 62.
        Rect.SetSizeWithCurrentAnchors(Axis.Vertical, preferred >= maxHight ? maxHight
            : preferred < 2 * LineHeight ? OneLine : (int)preferred / LineHeight * LineHeight + Margin);
    }
}
