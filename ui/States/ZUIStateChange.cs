/*
 * Applies lists of changes to components, one list for each state of a control and others by key.
 * Both ways end in RefreshStateInfoByList, which passes entries whose component exists to Apply.
 * Nothing is restored between states: a part that the new list leaves out, or a value that counts
 * as not set, keeps what it had, so a look changed in one state needs an entry in the others too.
 */
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>Changes how parts of a view look when a control is pointed at, pressed or disabled, or when a script asks for it.</summary>
public sealed partial class ZUIStateChange : VeltBehaviour
{
    /// <summary>The text of new labels, which is never applied.</summary>
    public const string LOAD_LANGUAGE_KEY = "CommonLoadText";

    const float NoColor = 9.9999994e-11f;

    public StateChangeType CurrentStateChangeType;
    public bool IsChangeAll;
    public List<ChangeInfo> NormalChangeInfoList = [];
    public List<ChangeInfo> HighlightedChangeInfoList = [];
    public List<ChangeInfo> PressedChangeInfoList = [];
    public List<ChangeInfo> DisabledChangeInfoList = [];
    public List<CustomChangeInfo> CustomChangeInfoList = [];

    public void OnUIStateChange(NodeState nodeState) => RefreshStateInfoByList(nodeState switch
    {
        NodeState.Normal => NormalChangeInfoList,
        NodeState.Highlighted => HighlightedChangeInfoList,
        NodeState.Pressed => PressedChangeInfoList,
        NodeState.Disabled => DisabledChangeInfoList,
        _ => [],
    });

    public void ChangeStateByKey(string key)
    {
        // There is no break: entries that share a key are applied in list order, and the later one
        // wins where they overlap.
        foreach (var custom in CustomChangeInfoList)
            if (custom.Key == key)
                RefreshStateInfoByList(custom.ChangeInfoList);
    }

    public static void RefreshStateInfoByList(List<ChangeInfo> list)
    {
        foreach (var info in list)
            if (info.Comp)
                Apply(info, info.Comp!);
    }

    static void Apply(ChangeInfo info, Component comp)
    {
        // An entry whose type and component disagree matches no case and is skipped without a
        // message.
        switch (info.CompType)
        {
            case ChangeCompType.ZImage when comp is Image image:
                if (info.Sprite)
                    image.Sprite = info.Sprite;
                Paint(image, info.Color);
                break;
            case ChangeCompType.ZRawImage when comp is RawImage picture:
                if (info.Texture)
                    picture.Texture = info.Texture;
                Paint(picture, info.Color);
                break;
            case ChangeCompType.ZSdftText when comp is ZSdftText text:
                if (info.LanguageKey is not ("" or null or LOAD_LANGUAGE_KEY))
                    text.LanguageKey = info.LanguageKey;
                if (info.FontSize != 0)
                    text.FontSize = info.FontSize;
                Paint(text, info.Color);
                break;
            case ChangeCompType.CanvasGroup when comp is CanvasGroup group:
                // Visibility has no unset value, so such an entry takes effect even when nobody
                // filled it in.
                group.Alpha = info.IsVisible ? 1 : 0;
                group.Interactable = group.BlocksRaycasts = info.IsVisible;
                break;
            // Scale 0 means not set. The component's type is not checked, because the Transform of
            // any will do.
            case ChangeCompType.RectTransform when info.RectScale != 0:
                comp.Transform.LocalScale = new(info.RectScale, info.RectScale, 1);
                break;
        }
    }

    static void Paint(Graphic graphic, Color c)
    {
        // The sum of squares tells a colour left at zero from a real one: clear black gives 0 and
        // is ignored, opaque black gives 1 and is painted.
        if (c.R * c.R + c.G * c.G + c.B * c.B + c.A * c.A >= NoColor)
            graphic.color = c;
    }
}
