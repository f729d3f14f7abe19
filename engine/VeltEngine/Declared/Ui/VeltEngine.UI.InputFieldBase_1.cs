/*
 * Text input base that works with whichever Graphic type draws its text. Its four events exist
 * from construction and carry the text as a string.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.UI;

public abstract class InputFieldBase<TText> : Selectable where TText : Graphic
{
    public virtual string text { get; set; } = "";
    public Graphic? Placeholder { get; set; }
    public TText? TextComponent { get; set; }
    public int CharacterLimit { get; set; }
    public LineType LineType { get; set; }
    public bool IsFocused => throw null!;
    public VeltEvent<string> OnValueChanged { get; set; } = new();
    public VeltEvent<string> OnSubmit { get; set; } = new();
    public VeltEvent<string> OnEndEdit { get; set; } = new();
    public VeltEvent<string> OnEscCancel { get; set; } = new();
    /// <summary>
    /// May be null, so a caller must check before invoking it.
    /// </summary>
    public ValidateInput? OnValidate { get; set; }
}
