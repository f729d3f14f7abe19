using Cysharp.Text;
using Orvex.Module;
using Orvex.Utility.Localization;
using Orvex.ZGame;
using VeltEngine.EventSystems;
using VeltEngine.Lua;
using VeltEngine.Sdft;

namespace Orvex.ZUi;

/// <summary>A text of a view: it speaks the player's language, has links to click on, and can appear letter by letter.</summary>
public sealed partial class ZSdftText : SdfText, IWidget, IWidgetUpdater, IPointerClickHandler, IPointerDownHandler, IPointerUpHandler
{
    public const string DEFAULT_NAME = "ZSdftText";
    public const string SHORT_NAME = "SdftLab";

    [SerializeField] string languageKey_ = ZUIStateChange.LOAD_LANGUAGE_KEY;

    /// <summary>Sizes for languages that need another than the text's own.</summary>
    public FontInfo[] FontInfoList = [];

    ZVeltEvent<string, string>? onLinkClick_;
    Dictionary<LanguageType, float>? fontInfoDict_;
    bool initDirty_;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    /// <summary>Names the text in the tables of texts. An empty one leaves it as it was written.</summary>
    public string LanguageKey
    {
        get => languageKey_;
        set
        {
            languageKey_ = value;
            RefreshText();
        }
    }

    public Dictionary<LanguageType, float> FontInfoDict => fontInfoDict_ ??= CollectSizes();

    public void Init()
    {
        if (initDirty_)
            return;
        initDirty_ = true;
        RefreshText();
        ZSdfTextMgr.Instance.Add(this);
    }

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        ZSdfTextMgr.Instance.Remove(this);
        StopTyping();
        RemoveAllListeners();
    }

    public void ClearAll() => onLinkClick_?.RemoveAllListeners();

    /// <param name="func">Gets the id and the text of the link that is clicked on.</param>
    /// <param name="clear">It replaces those that were added before.</param>
    public void AddListener(LuaFunction? func, bool clear = true) => (onLinkClick_ ??= new()).AddListener(func, clear);

    public void RemoveAllListeners()
    {
        onLinkClick_?.RemoveAllListeners();
        typerCompleteEvent_?.RemoveAllListeners();
    }

    public void RefreshText()
    {
        if (!string.IsNullOrEmpty(languageKey_))
            text = StringPoolManager.Lang(languageKey_);
        RefreshSize();
    }

    /// <summary>For texts that change too often to make strings of.</summary>
    public void SetText(in Utf16ValueStringBuilder builder) => SetText(builder.AsSpan());

    /// <summary>Keeps rows of spaces together where lines break.</summary>
    public void SetTextWithReplaceSpace(string content) => text = content.Replace("  ", @" \u00A0");

    public void SetGradientColor(Color top, Color bottom) => Gradient = new CornerColors(top, top, bottom, bottom);

    public void RefreshCurrentLanguageFontAndMaterial()
    {
        var fonts = ZSdfTextMgr.Instance;
        if (fonts.CurrentLanguageFontAsset is not { } next || Font == next || Font && Font == fonts.NumberFontAsset)
            return;
        var (old, look) = (Font?.Name ?? "", SharedMaterial?.Name ?? "");
        Font = next;
        // Views may have looks of their own, which belong to no font.
        if (look.StartsWith(old, StringComparison.Ordinal))
            SharedMaterial = fonts.GetCurrentLanguageMaterial(look.Replace(old + "_", ""));
    }

    // They have to be there: only who takes the press gets the click.
    public void OnPointerDown(PointerEventData eventData) { }
    public void OnPointerUp(PointerEventData eventData) { }

    public void OnPointerClick(PointerEventData eventData)
    {
        if (TextInfo.LinkCount == 0 || FindLink(eventData.Position, eventData.PressCamera) is not (>= 0 and var link))
            return;
        onLinkClick_?.Invoke(TextInfo.Links[link].Id, TextInfo.Links[link].Text);
    }

    /// <summary>The middle between the link's first character and the one behind it, or of the first where the line ends with the link.</summary>
    public Vector3 GetLinkPosition(int linkIndex)
    {
        if ((uint)linkIndex >= (uint)TextInfo.LinkCount)
            return Vector3.Zero;
        var (first, length) = (TextInfo.Links[linkIndex].FirstCharacter, TextInfo.Links[linkIndex].Length);
        var characters = TextInfo.Characters;
        if ((uint)first >= (uint)characters.Length || (uint)(first + length) >= (uint)characters.Length)
            return Vector3.Zero;
        var middle = MiddleOf(characters[first]);
        return characters[first + length].BottomLeft.X < characters[first].BottomLeft.X ? middle : (middle + MiddleOf(characters[first + length])) * 0.5f;

        static Vector3 MiddleOf(in CharacterInfo c) => (c.TopLeft + c.BottomLeft + c.TopRight + c.BottomRight) * 0.25f;
    }

    protected override void Awake() => Init();

    protected override void OnEnable() => RefreshCurrentLanguageFontAndMaterial();

    protected override void OnDestroy() => UnInit();

    Dictionary<LanguageType, float> CollectSizes()
    {
        var sizes = new Dictionary<LanguageType, float>();
        if (GetComponent<ZAutoTextSize>())
            return sizes;
        foreach (var info in FontInfoList)
            sizes[info.Type] = info.FondSize;
        sizes.TryAdd(LanguageType.zh_Hans, FontSize);
        return sizes;
    }

    void RefreshSize()
    {
        var language = (LanguageType)LocalizationMgr.Instance.GetCurrentLanguage();
        if (!Enum.IsDefined(language))
            return;
        var size = SizeFor(language);
        if (!Mathf.Approximately(size, 0) && !Mathf.Approximately(size, FontSize))
            FontSize = size;
    }

    /// <summary>Chinese has the size of the other Chinese, and every language that of English, where there is none of its own.</summary>
    float SizeFor(LanguageType language)
    {
        var sizes = FontInfoDict;
        if (sizes.TryGetValue(language, out var size))
            return size;
        var relative = language switch
        {
            LanguageType.zh_Hant => LanguageType.zh_Hans,
            LanguageType.zh_Hans => LanguageType.zh_Hant,
            _ => LanguageType.en,
        };
        return sizes.TryGetValue(relative, out size) ? size : sizes.GetValueOrDefault(LanguageType.en);
    }
}
