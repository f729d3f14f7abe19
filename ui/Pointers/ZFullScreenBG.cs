namespace Orvex.ZUi;

/// <summary>Lets a background cover the strips beside the notch too, which its layer keeps clear of.</summary>
public sealed class ZFullScreenBG : VeltBehaviour, IWidget
{
    public const string DEFAULT_NAME = "ZFullScreenBG";
    public const string SHORT_NAME = "FullScreenBG";

    RectTransform? rectTransform_;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    public void Init() { }

    public void UnInit() => ClearAll();

    public void ClearAll() { }

    public void RefreshBgSize()
    {
        var notch = ZUiRoot.Instance.NotchHeight;
        (rectTransform_!.OffsetMax, rectTransform_.OffsetMin) = (new(notch, 0), new(-notch, 0));
    }

    protected override void Awake() => rectTransform_ = (RectTransform)Transform;

    protected override void OnEnable() => RefreshBgSize();
}
