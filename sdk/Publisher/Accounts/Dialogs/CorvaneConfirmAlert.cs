using VeltEngine;
using VeltEngine.Sdft;
using VeltEngine.UI;

namespace COM.Corvane.PC;

/// <summary>
/// A question with one or two answers: "title", "content", and the labels "cancel" and "confirm". With an action for an answer
/// ("callback", "callback_cancel") that decides what closes.
/// </summary>
public sealed class CorvaneConfirmAlert : CorvaneUIElement
{
    [SerializeField] SdfText titleTxt = null!;
    [SerializeField] SdfText contentTxt = null!;
    [SerializeField] Button cancelBt = null!;
    [SerializeField] Button confirmBt = null!;

    protected override void Start()
    {
        Set(cancelBt, null, Given<Action>("callback_cancel") ?? CorvaneUIManager.Dismiss);
        Set(confirmBt, null, Given<Action>("callback") ?? CorvaneUIManager.Dismiss);
        if (Extra.Count == 0)
            return;
        if (Given<string>("title") is { Length: > 0 } title)
            titleTxt.text = title;
        if (Given<string>("content") is { Length: > 0 } content)
            contentTxt.text = content;
        Offer(cancelBt, Given<string>("cancel"), confirmBt);
        Offer(confirmBt, Given<string>("confirm"), cancelBt);
    }

    static void Offer(Button button, string? label, Button other)
    {
        if (CorvaneStringUtil.IsEmpty(label))
        {
            button.Scenode.SetActive(false);
            CenterButtonHorizontally(other);
        }
        else
            Label(button, label!);
    }

    static void CenterButtonHorizontally(Button button)
    {
        var rect = (RectTransform)button.Transform;
        (rect.AnchorMin, rect.AnchorMax) = (rect.AnchorMin with { X = 0.5f }, rect.AnchorMax with { X = 0.5f });
        (rect.Pivot, rect.AnchoredPosition) = (rect.Pivot with { X = 0.5f }, rect.AnchoredPosition with { X = 0 });
    }
}
