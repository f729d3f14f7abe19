/*
 * Fits rect_ to the text of inputField_. Init subscribes to the field's changes and UnInit
 * unsubscribes, with initDirty_ keeping the two in pairs. Each change leads to RefreshRect, which
 * can also be called directly, for instance after the text was set in a way that raises no event.
 */
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>Lets a rectangle grow with what is typed, line by line.</summary>
public sealed class ZInputFieldScaler : VeltBehaviour, IWidget
{
    public const string DEFAULT_NAME = "ZInputFieldScaler";
    public const string SHORT_NAME = "InputScaler";

    /// <summary>What shows the field's text, for authoring tools.</summary>
    public ZSdftText? textComponent_;

    [SerializeField] RectTransform? rect_;
    [SerializeField] ZSdftInputField? inputField_;
    [SerializeField] bool fixedWidth_ = true;
    [SerializeField] float heightMax_;

    /// <summary>Of one line.</summary>
    [SerializeField] float defaultHeight_;

    /// <summary>Of each further line. With 0 the height stays.</summary>
    [SerializeField] int perHeightOffest_ = 16;

    bool initDirty_;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    public void Init()
    {
        if (initDirty_)
            return;
        initDirty_ = true;
        inputField_?.OnValueChanged.AddListener(OnValueChanged);
    }

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        inputField_?.OnValueChanged.RemoveListener(OnValueChanged);
    }

    public void ClearAll() { }

    public void RefreshRect()
    {
        // The width goes first, because the preferred height of wrapped text depends on it.
        if (!fixedWidth_)
            rect_!.SetSizeWithCurrentAnchors(Axis.Horizontal, LayoutUtility.GetPreferredSize(rect_, Axis.Horizontal));
        // This also keeps the division below from failing on zero.
        if (perHeightOffest_ == 0)
            return;
        var preferred = LayoutUtility.GetPreferredSize(rect_!, Axis.Vertical);
        // The first line is already in defaultHeight_, hence the minus one; Max catches less than
        // one line. With 16 per line and a default of 30, a preferred height of 50 gives 3 - 1 = 2
        // further lines, so 30 + 32 = 62.
        var more = Math.Max((int)preferred / perHeightOffest_ - 1, 0);
        rect_!.SetSizeWithCurrentAnchors(Axis.Vertical, preferred >= heightMax_ ? heightMax_ : defaultHeight_ + perHeightOffest_ * more);
    }

    protected override void Awake() => Init();

    protected override void OnDestroy() => UnInit();

    void OnValueChanged(string _) => RefreshRect();
}
