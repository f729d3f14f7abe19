using VeltEngine;
using VeltEngine.Sdft;
using VeltEngine.UI;

partial class UpdaterUI
{
    [SerializeField] Scenode? dialogRoot_ = null;
    [SerializeField] SdfText? dialogTitle_ = null;
    [SerializeField] SdfText? dialogDesc_ = null;
    [SerializeField] Scenode? confirmBtnRoot_ = null;
    [SerializeField] Button? confirmBtn_ = null;
    [SerializeField] SdfText? confirmBtnText_ = null;
    [SerializeField] Scenode? cancelBtnRoot_ = null;
    [SerializeField] Button? cancelBtn_ = null;
    [SerializeField] SdfText? cancelBtnText_ = null;
    float? besideCancel;

    /// <summary>Stays until <see cref="CloseDialog"/>.</summary>
    public static void ShowConfirmBox(string dialogTitle, string msg, string btnText, Action? onConfirm)
    {
        if (instance_)
            instance_!.showDialog(dialogTitle, msg, btnText, null, onConfirm, null);
    }

    /// <summary>Stays until <see cref="CloseDialog"/>.</summary>
    public static void ShowYesNoBox(string dialogTitle, string msg, string btnYes, string btnNo, Action? onConfirm, Action? onCancel)
    {
        if (instance_)
            instance_!.showDialog(dialogTitle, msg, btnYes, btnNo, onConfirm, onCancel);
    }

    public static void CloseDialog()
    {
        if (instance_)
            instance_!.dialogRoot_?.SetActive(false);
    }

    void showDialog(string title, string message, string confirm, string? cancel, Action? onConfirm, Action? onCancel)
    {
        SetText(dialogTitle_, title);
        SetText(dialogDesc_, message);
        SetText(confirmBtnText_, confirm);
        SetClick(confirmBtn_, onConfirm);
        confirmBtnRoot_?.SetActive(true);
        if (confirmBtnRoot_?.Transform is RectTransform place)
        {
            besideCancel ??= place.AnchoredPosition.X;
            place.AnchoredPosition = place.AnchoredPosition with { X = cancel != null ? besideCancel.Value : 0 };
        }
        cancelBtnRoot_?.SetActive(cancel != null);
        if (cancel != null)
        {
            SetText(cancelBtnText_, cancel);
            SetClick(cancelBtn_, onCancel);
        }
        dialogRoot_?.SetActive(true);
    }
}
