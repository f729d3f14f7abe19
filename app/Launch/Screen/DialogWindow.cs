/*
 * Shows a question with an agree and a reject button. Show fills in the texts and makes each
 * button run its action and then destroy the dialog. SetContentLink is a separate call that makes
 * links in the content react to clicks; following a link leaves the dialog open, since only an
 * answer closes it.
 */
using VeltEngine;
using VeltEngine.Sdft;
using VeltEngine.UI;

namespace Orvex.Launch;

/// <summary>A question with two answers, which may hold links. It goes with either answer.</summary>
public sealed class DialogWindow : VeltBehaviour
{
    public SdfText TitleText = null!;
    public SdfText ContentText = null!;
    public SdfText AgreeBtnText = null!;
    public SdfText RejectBtnText = null!;
    public Button AgreeBtn = null!;
    public Button RejecteBtn = null!;

    public void Show(string titleText, string contentText, string agreeBtnText, string rejectBtnText, Action? onAgree, Action? onReject)
    {
        TitleText.text = titleText;
        ContentText.text = contentText;
        AgreeBtnText.text = agreeBtnText;
        RejectBtnText.text = rejectBtnText;
        Answer(AgreeBtn, onAgree);
        Answer(RejecteBtn, onReject);
    }

    /// <param name="onClick">Gets where the link leads and its text.</param>
    public void SetContentLink(Action<string, string> onClick) =>
        EventSystemListener.Get(ContentText.Scenode).SetClickHandler((_, pointer) =>
        {
            if (ContentText.TextInfo.LinkCount == 0)
                return;
            var link = ContentText.FindLink(new Vector3(pointer.Position.X, pointer.Position.Y, 0), pointer.PressCamera);
            // FindLink gives an index into the links; a negative one means that the click met
            // none.
            if (link >= 0)
                onClick(ContentText.TextInfo.Links[link].Id, ContentText.TextInfo.Links[link].Text);
        });

    void Answer(Button button, Action? then)
    {
        // Without this, a second Show would leave the earlier action on the button and run both.
        button.OnClick.RemoveAllListeners();
        button.OnClick.AddListener(() =>
        {
            // The action runs before the dialog is destroyed. A null action just closes it.
            then?.Invoke();
            Destroy(Scenode);
        });
    }
}
