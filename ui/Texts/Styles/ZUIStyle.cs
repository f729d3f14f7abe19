/*
 * Gathers the parts from a list of colours and a list of alphas into one table keyed by part, then
 * hands each part its own elements when the style is switched. The table is built once, by Init or
 * by the first SwitchStyle, and lasts until OnDestroy gives it back. Entries added to the lists
 * after that are not seen.
 */
namespace Orvex.ZUi;

/// <summary>Changes all parts of a view that have styles between light and dark.</summary>
public sealed class ZUIStyle : VeltBehaviour, IWidget
{
    public const string DEFAULT_NAME = "ZUIStyle";
    public const string SHORT_NAME = "ZUIStyle";

    public List<UIStyleElement<string>> StyleColorElemList = [];
    public List<UIStyleElement<float>> StyleAlphaElemList = [];

    ZDictionary<IUIStyleable, ZDictionary<UIStyleOperateDataType, UIStyleElementBase>>? styles_;
    bool initDirty_;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    public UIStyle CurUIStyle { get; private set; }

    public void Init()
    {
        if (initDirty_)
            return;
        initDirty_ = true;
        collectUIStyleable();
    }

    public void UnInit() => initDirty_ = false;

    public void ClearAll() { }

    public void SwitchStyle(UIStyle style)
    {
        // Needed when a switch comes before Awake, while there is no table yet.
        collectUIStyleable();
        // Set first, so that a part which reads the current style while it changes gets the new
        // one.
        CurUIStyle = style;
        foreach (var (part, elements) in styles_!)
            part.ApplyStyle(style, elements);
    }

    protected override void Awake() => Init();

    protected override void OnDestroy()
    {
        UnInit();
        ZDictionary.Return(ref styles_);
    }

    void collectUIStyleable()
    {
        if (styles_ != null)
            return;
        var styles = styles_ = ZDictionary<IUIStyleable, ZDictionary<UIStyleOperateDataType, UIStyleElementBase>>.Rent(recyclePooledObj: true);
        foreach (var element in StyleColorElemList)
            Add(element, UIStyleOperateDataType.Color);
        foreach (var element in StyleAlphaElemList)
            Add(element, UIStyleOperateDataType.Alpha);

        void Add(UIStyleElementBase? element, UIStyleOperateDataType kind)
        {
            if (element?.StyleElem is not { } part)
                return;
            // A part in both lists shares one inner table and gets a single ApplyStyle call with
            // both kinds. Within one list it may stand only once, as the kind is the key.
            if (!styles.TryGetValue(part, out var elements))
                styles.Add(part, elements = ZDictionary<UIStyleOperateDataType, UIStyleElementBase>.Rent());
            elements.Add(kind, element);
        }
    }
}
