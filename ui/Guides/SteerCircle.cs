/*
 * Holds the frame for one guide and tells listeners when it should show or hide. Setting SteerId
 * looks up the guide's row, registers the frame with SteerMgr under that number and leaves it
 * hidden. SteerMgr then sizes and places it and calls SetVisible, which raises OnChangeEvent. Init
 * hooks the language change; UnInit undoes that and the registration.
 */
using Halvor;
using Orvex.Core;
using Orvex.Utility.Localization;
using Orvex.ZGame;
using VeltEngine.Lua;
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>The frame of one guide. <see cref="SteerMgr"/> lays it over its element; scripts show it when they hear of that.</summary>
public sealed partial class SteerCircle : VeltBehaviour, IWidget
{
    [SerializeField] RectTransform? aroundRect_, arrowsRect_, tipsNodeRect_;
    [SerializeField] ZSdftText? aroundSdftText_;
    [SerializeField] float animOffset_ = 15;

    GuideTableBase? guideTableBase_;
    ZVeltEventBool? onChangeEvent_;
    RectTransform? selfRect_;
    bool initDirty_, isShowAroundText_;
    int steerId_;

    public string DefaultName => "ZUiSteerCircle";
    public string ShortName => "SteerCircle";

    public ZVeltEventBool OnChangeEvent => onChangeEvent_ ??= new();
    public bool IsShow { get; private set; }
    public RectTransform SelfRect => selfRect_ ??= (RectTransform)Transform;

    /// <summary>Where the element lay when the frame was last put over it.</summary>
    internal Vector3 Target { get; private set; }

    public int SteerId
    {
        get => steerId_;
        set
        {
            // The old number is given up first, or the manager would keep this frame under both.
            // Setting the same number again skips this but still registers, refreshes the text and
            // hides.
            if (value != steerId_)
                SteerMgr.Instance.OnRemoveSteerCircle(steerId_, this);
            steerId_ = value;
            guideTableBase_ = GuideTableBase.Rows.TryGetValue(value, out var row) ? row : null;
            SteerMgr.Instance.OnAddSteerCircle(value, this);
            isShowAroundText_ = guideTableBase_?.TextAround is { Length: > 0 };
            // Reads the row and the flag set just above, so it has to follow them.
            setAroundText();
            SetVisible(false);
        }
    }

    public void SetSteerId(int id) => SteerId = id;

    public void Init()
    {
        if (initDirty_)
            return;
        initDirty_ = true;
        LocalizationMgr.Instance.LanguageChanged += setAroundText;
    }

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        LocalizationMgr.Instance.LanguageChanged -= setAroundText;
        if (SteerMgr.IsCreated)
            SteerMgr.Instance.OnRemoveSteerCircle(steerId_, this);
        // Hides before the listeners go, so that they still hear of it.
        SetVisible(false);
        RemoveAllListeners();
    }

    public void ClearAll() { }

    public void SetVisible(bool visible)
    {
        if (visible == IsShow)
            return;
        // Set before the event, so a listener that calls back in finds the new state.
        IsShow = visible;
        OnChangeEvent.Invoke(visible);
    }

    /// <inheritdoc cref="ZButton.AddListener"/>
    public void AddListener(LuaFunction? func, bool clear = true) => OnChangeEvent.AddListener(func, clear);

    public void RemoveAllListeners() => OnChangeEvent.RemoveAllListeners();

    public void SetSize(float w, float h) => SelfRect.SetWidthAndHeight(w, h);

    public void SetPivot(float x, float y) => SelfRect.SetPivot(x, y);

    public void SetSizeDelta(float x, float y) => SelfRect.SetSizeDelta(x, y);

    public void SetPosition(Vector3 position)
    {
        // Target keeps the unshifted place: SetLocalPosition moves the frame afterwards and leaves
        // Target alone. SteerMgr compares Target with the element to find out whether that has
        // moved.
        Transform.Position = Target = position;
        setAroundPos();
    }

    public void SetLocalPosition(float offsetX, float offsetY) => Transform.LocalPosition += new Vector3(offsetX, offsetY, 0);

    protected override void Awake() => Init();

    protected override void OnDestroy() => UnInit();

    void setAroundText()
    {
        var isShown = guideTableBase_ is { Id: not 0 } && aroundRect_ && isShowAroundText_;
        tipsNodeRect_.Show(isShown);
        if (!isShown || !aroundSdftText_)
            return;
        aroundSdftText_!.text = GameContext.IsPlayInPCMode ? guideTableBase_!.TextAround : guideTableBase_!.MobileTextAround;
        // Has to come after the text, or the layout would be that of the old one.
        LayoutRebuilder.ForceRebuild(aroundRect_!);
    }
}
