/*
 * Holds the settings of a text style in serialized fields behind getters, so the values come from
 * stored data and code that reads a style can't replace them for others that share it.
 */
namespace Orvex.ZUi;

/// <summary>All that gives a plain text its look, under one name.</summary>
[Serializable]
public sealed class ZTextStyle
{
    [SerializeField] string? name_;
    [SerializeField] Font? font_;
    [SerializeField] Material? material_;
    [SerializeField] int fontSize_;
    [SerializeField] FontStyle fontStyle_;
    [SerializeField] bool bestFit_;
    [SerializeField] int lineSpacing_;
    [SerializeField] TextAnchor textAnchor_;
    [SerializeField] ZText.ETextEffect eTextEffect_;
    /// <summary>
    /// This and the direction have starting values of their own; a style made with new, like the
    /// asset's default one, otherwise has size 0 and no font.
    /// </summary>
    [SerializeField] Color effectColor_ = Color.Black;
    [SerializeField] float effectWidth_;
    [SerializeField] float effectDirection_ = -45;

    public string? Name => name_;
    public Font? Font => font_;
    public Material? Material => material_;
    public int FontSize => fontSize_;
    public FontStyle FontStyle => fontStyle_;
    public bool BestFit => bestFit_;
    public int LineSpacing => lineSpacing_;
    public TextAnchor TextAnchor => textAnchor_;
    public ZText.ETextEffect ETextEffect => eTextEffect_;
    public Color EffectColor => effectColor_;
    public float EffectWidth => effectWidth_;
    public float EffectDirection => effectDirection_;
}
