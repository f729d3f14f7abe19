/*
 * Adds to the base dropdown a memory of the options and value it started with, and an image that
 * shows whether the list is open. Init takes the copy once, and ClearAll puts it back whenever the
 * dropdown is to be used afresh. Show and DestroyList switch the image through Mark.
 */
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>The same for plain texts, with a mark that changes while the list is open.</summary>
public sealed class ZDropdown : ZDropdownBase<Text>
{
    public const string DEFAULT_NAME = "ZDropdown";
    public const string SHORT_NAME = "Dropdown";

    [SerializeField] ZImage? changeImage_;

    /// <summary>A scale of zero leaves the mark as large as it was.</summary>
    [SerializeField] Sprite? selectSprite_, unselectSprite_;
    [SerializeField] Vector3 selectScale_, unselectScale_;

    bool initDirty_;

    /// <summary>What the template says.</summary>
    ZList<OptionData>? originalOptionData_;
    int originalValue_;

    public override string DefaultName => DEFAULT_NAME;
    public override string ShortName => SHORT_NAME;

    public override void Init()
    {
        if (initDirty_)
            return;
        initDirty_ = true;
        originalValue_ = Value;
        originalOptionData_ = ZList<OptionData>.Rent();
        // Copied one by one, because ClearAll empties Options itself and needs a list of its own
        // to refill it from.
        foreach (var option in Options)
            originalOptionData_.Add(option);
        Mark(unselectSprite_, unselectScale_);
    }

    public override void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        // Must run before the rented list is returned, since it reads the saved options.
        ClearAll();
        ZList.Return(ref originalOptionData_);
    }

    /// <summary>Offers again what the template does.</summary>
    public override void ClearAll()
    {
        RemoveAllListeners();
        Options.Clear();
        if (originalOptionData_ != null)
            foreach (var option in originalOptionData_)
                Options.Add(option);
        // Comes after the options are back, because the value is a position among them.
        SetValueWithoutNotify(originalValue_);
        ShowCaption();
        Hide();
    }

    public void ShowData() => Show();

    public override void Show()
    {
        base.Show();
        // The mark changes only if the base really made a list; otherwise no DestroyList would
        // follow to change it back.
        if (Transform.Find(ListName))
            Mark(selectSprite_, selectScale_);
    }

    protected override void DestroyList(Scenode list)
    {
        Mark(unselectSprite_, unselectScale_);
        base.DestroyList(list);
    }

    void Mark(Sprite? sprite, Vector3 scale)
    {
        // Without an image, and for a sprite that is not set, the look stays as it is.
        if (!changeImage_)
            return;
        if (sprite)
            changeImage_!.Sprite = sprite;
        if (scale != Vector3.Zero)
            changeImage_!.Transform.LocalScale = scale;
    }
}
