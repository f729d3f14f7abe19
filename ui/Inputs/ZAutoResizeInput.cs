/*
 * Sizes its own rectangle to fit the text. Awake finds the parts and starts listening; each change
 * then goes through OnChangeInputValue, which copies the text to the child, rebuilds that child's
 * layout and takes over its size. The child's LayoutElement supplies the smallest width and
 * height.
 */
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>Lets the field beside it grow with its text: a hidden copy of that in the child "layout" tells the size.</summary>
public sealed class ZAutoResizeInput : VeltBehaviour
{
    InputFieldBase<Text>? input;
    HorizontalLayoutGroup? layout;
    Text? layoutContent;
    LayoutElement? layoutElement;

    public void OnChangeInputValue(string value)
    {
        input!.text = layoutContent!.text = value;
        var content = (RectTransform)layout!.Transform;
        // The rebuild has to come before the size is read, or content.Rect would still be that of
        // the previous text.
        LayoutRebuilder.ForceRebuild(content);
        var own = (RectTransform)Transform;
        own.SetSizeWithCurrentAnchors(Axis.Horizontal, Math.Max(layoutElement!.minWidth, content.Rect.Width));
        own.SetSizeWithCurrentAnchors(Axis.Vertical, Math.Max(layoutElement.minHeight, content.Rect.Height));
    }

    protected override void Awake()
    {
        var child = Transform.Find("layout") ?? throw new InvalidOperationException($"{Name} needs a child \"layout\".");
        (input, layout, layoutElement) = (GetComponent<InputFieldBase<Text>>(), child.GetComponent<HorizontalLayoutGroup>(), child.GetComponent<LayoutElement>());
        layoutContent = child.Scenode.GetComponentInChildren<Text>(true);
        input!.OnValueChanged.AddListener(OnChangeInputValue);
    }

    protected override void OnDestroy() => input?.OnValueChanged.RemoveListener(OnChangeInputValue);
}
