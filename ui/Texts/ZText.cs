using Orvex.Module;
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>A text in a plain font, with an outline or a shade, links, emoji and a typewriter.</summary>
public sealed partial class ZText : Text, IWidget, IUIStyleable
{
    public const string DEFAULT_NAME = "ZText";
    public const string SHORT_NAME = "Lab";

    /// <summary>Scripts say what it shows. Other texts speak the player's language from the start.</summary>
    public bool DynamicText;

    /// <summary>Names the text in the tables; 0 for texts that are named by what they say.</summary>
    public int HashId;

    [SerializeField] bool isUseRichColorTag_ = true;

    /// <summary>Shown until scripts say something else.</summary>
    [SerializeField] string keyWhenWaiting_ = ZUIStateChange.LOAD_LANGUAGE_KEY;

    bool initDirty_;
    string staticTextStrCache_ = "";
    ZTextStyle? textStyle_;

    /// <summary>Gets what the text says. What no table knows stays as it is written.</summary>
    public static Func<string, string>? GetLocalizationMlStringByKey { get; set; } = key => StringPoolManager.Lang(key) is { Length: > 0 } found ? found : key;

    /// <summary>Gets the id and what the text says.</summary>
    public static Func<int, string, string>? GetLocalizationMlStringById { get; set; } = (id, written) => StringPoolManager.Instance.Get(id) is { Length: > 0 } found ? found : written;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    public ZTextColorType ColorType { get; set; }
    public UIStyle UIStyle { get; set; }
    public ZTextStyle? TextStyle => textStyle_;

    /// <summary>Colours may be called by their names in the table of colours.</summary>
    public override string text
    {
        get => base.text;
        set => base.text = WithColors(value);
    }

    public void Init()
    {
        if (initDirty_)
            return;
        initDirty_ = true;
        if (DynamicText && keyWhenWaiting_ != "")
            text = StringPoolManager.Lang(keyWhenWaiting_);
    }

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        ClearAll();
        ZDictionary.Return(ref emojiDict_);
    }

    /// <summary>What it says stays.</summary>
    public void ClearAll()
    {
        tween_?.Kill();
        typerCompleteEvent_?.RemoveAllListeners();
        RemoveAllListeners();
    }

    /// <param name="isUseRich">Colours may be called by their names from now on.</param>
    public void SetText(string text, bool isUseRich)
    {
        isUseRichColorTag_ = isUseRich;
        this.text = text;
    }

    public void RefreshLocalizationText()
    {
        if (DynamicText)
            return;
        if (HashId != 0)
            text = GetLocalizationMlStringById?.Invoke(HashId, staticTextStrCache_) ?? text;
        else if (staticTextStrCache_ != "")
            text = GetLocalizationMlStringByKey?.Invoke(staticTextStrCache_) ?? text;
    }

    public void ApplyTextStyle(ZTextStyle? textStyle)
    {
        if (textStyle == null || textStyle == textStyle_)
            return;
        textStyle_ = textStyle;
        (Font, FontSize, BestFit, LineSpacing) = (textStyle.Font, textStyle.FontSize, textStyle.BestFit, textStyle.LineSpacing);
        (Alignment, Style, SharedMaterial) = (textStyle.TextAnchor, textStyle.FontStyle, textStyle.Material);
        (EffectColor, EffectWidth, EffectDirection, TextEffect) = (textStyle.EffectColor, textStyle.EffectWidth, textStyle.EffectDirection, textStyle.ETextEffect);
    }

    public void ApplyStyle(UIStyle style, ZDictionary<UIStyleOperateDataType, UIStyleElementBase> datas) => UIStyle = style;

    public void SetColor(Color color) => this.color = color;

    public float GetColorAlpha() => color.A;

    public Vector3 GetColorRGB() => new(color.R, color.G, color.B);

    public void SetAlignment(TextAnchor textAnchor) => Alignment = textAnchor;

    public void SetFontSize(int size) => FontSize = size;

    public int GetFontSize() => FontSize;

    string WithColors(string said) => RichText && isUseRichColorTag_ ? RichTextParse.ParseColorText(said) ?? "" : said;

    protected override void Awake() => Init();

    protected override void Start()
    {
        staticTextStrCache_ = text;
        RefreshLocalizationText();
    }

    protected override void OnDestroy() => UnInit();
}
