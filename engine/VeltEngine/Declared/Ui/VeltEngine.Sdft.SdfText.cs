/*
 * Maskable text graphic that also acts as a layout element. Text, font and style settings are
 * inputs, and TextInfo exposes the character, line, link and mesh data. Layout code reads the size
 * properties, which subclasses can override.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.Sdft;

public class SdfText : MaskableGraphic, ILayoutElement
{
    public virtual string text { get; set; } = "";
    /// <summary>
    /// Takes a span, so callers can pass part of a buffer without building a string.
    /// </summary>
    public void SetText(ReadOnlySpan<char> s) => throw null!;
    public FontAsset? Font { get; set; }
    public Material? SharedMaterial { get; set; }
    public float FontSize { get; set; }
    public FontStyle Style { get; set; }
    public TextAlignment Alignment { get; set; }
    public bool Wrapping { get; set; }
    public bool RichText { get; set; }
    public Overflow Overflow { get; set; }
    public float LineSpacing { get; set; }
    public float CharacterSpacing { get; set; }
    public Vector4 Margin { get; set; }
    /// <summary>
    /// Null means no gradient is set, which differs from four equal corner colours.
    /// </summary>
    public CornerColors? Gradient { get; set; }
    public int MaxVisibleCharacters { get; set; }
    public TextInfo TextInfo => throw null!;
    public void ForceMeshUpdate() => throw null!;
    public void UpdateVertexColors() => throw null!;
    /// <summary>
    /// Leaving out width passes positive infinity, so no finite width limits the measurement.
    /// </summary>
    public Vector2 GetPreferredValues(string s, float width = float.PositiveInfinity) => throw null!;
    public int FindLink(Vector3 screen, Camera? cam) => throw null!;
    public virtual void CalculateLayoutInputHorizontal() { }
    public virtual void CalculateLayoutInputVertical() { }
    public virtual float minWidth => 0;
    public virtual float preferredWidth => throw null!;
    /// <summary>
    /// Reports -1 rather than 0, the same value Image returns for its flexible sizes.
    /// </summary>
    public virtual float flexibleWidth => -1;
    public virtual float minHeight => 0;
    public virtual float preferredHeight => throw null!;
    public virtual float flexibleHeight => -1;
    public virtual int layoutPriority => 0;
}
