using Orvex.Launch;
using VeltEngine;
using VeltEngine.Sdft;
using VeltEngine.UI;

/// <summary>The screen of the start, for as long as there is no other. Without it all operations do nothing.</summary>
public sealed partial class UpdaterUI : VeltBehaviour
{
    static UpdaterUI? instance_;

    [SerializeField] CanvasGroup? group_ = null;
    [SerializeField] Scenode? sliderRoot_ = null;
    [SerializeField] Slider? slider_ = null;
    [SerializeField] SdfText? sliderTipsInfo_ = null;
    [SerializeField] SdfText? sliderDescInfo_ = null;

    protected override void Awake()
    {
        instance_ = this;
        SdftFontHandler.SetFallbackFontAsset();
        clearInfo();
        if (group_)
            group_!.Alpha = 1;
    }

    /// <summary>The scene decides whether the button for repairs is there from the beginning.</summary>
    protected override void Start()
    {
        if (repairBtn_)
            showRepair(repairBtn_!.Scenode.ActiveSelf);
    }

    protected override void Update() => moveProgress();

    protected override void OnDestroy()
    {
        foreach (var button in new[] { repairBtn_, confirmBtn_, cancelBtn_, continueBtn_ })
            if (button)
                button!.OnClick.RemoveAllListeners();
        if (instance_ != this)
            return;
        SdftFontHandler.ReleaseFontAsset();
        instance_ = null;
    }

    void clearInfo()
    {
        dialogRoot_?.SetActive(false);
        continueRoot_?.SetActive(false);
        sliderRoot_?.SetActive(false);
        SetText(sliderTipsInfo_, "");
        SetText(sliderDescInfo_, "");
    }

    static void SetText(SdfText? label, string text)
    {
        if (label)
            label!.text = text;
    }

    /// <summary>A click does this and nothing that was asked for earlier.</summary>
    static void SetClick(Button? button, Action? onClick)
    {
        if (!button)
            return;
        button!.OnClick.RemoveAllListeners();
        if (onClick != null)
            button.OnClick.AddListener(() => onClick());
    }
}
