/*
 * A field for a mailed code with a button that asks for the mail. The dialog sets what a tap does,
 * usually a call to SendVerifyCode, which sends the request and starts CountDown once the server
 * agrees. While codeSecond is above zero further requests are dropped and the button shows the
 * seconds left.
 */
using Orvex;
using VeltEngine;
using VeltEngine.Sdft;
using VeltEngine.UI;

namespace COM.Corvane.PC;

/// <summary>Takes the code that a mail brings. After asking for one the player waits a minute for the next.</summary>
public sealed class CorvaneCodeCell : CorvaneUIBase
{
    const int WaitSeconds = 60;

    [SerializeField] SdfInputField inputField = null!;
    [SerializeField] Button sendButton = null!;
    [SerializeField] SdfText sendText = null!;
    Action? callback;
    /// <summary>
    /// codeSecond is the wait that is left, 0 when a code may be asked for. countdowns numbers the
    /// runs of CountDown, so that an outdated run can tell that it is no longer the current one.
    /// </summary>
    int codeSecond, countdowns;

    public string GetText() => inputField.text.Trim();

    public void SetText(string text) => inputField.text = text;

    public void SetTapCallback(Action action) => callback = action;

    /// <inheritdoc cref="CorvanePasswordCell.OnSubmit"/>
    public void OnSubmit(Action action) => inputField.OnSubmit.AddListener(_ => action());

    public void SendVerifyCode(CorvaneSendCodeType type, string email)
    {
        if (codeSecond >= 1)
            return;
        // TokenCode is sent without a look at the address; the other types need a valid one.
        if (type != CorvaneSendCodeType.TokenCode && !CorvaneStringUtil.IsEmail(email))
        {
            CorvaneUIManager.ShowToast(CorvaneInput.BadEmail, "");
            return;
        }
        CorvaneUIManager.ShowLoading();
        CorvaneHttp.SendVerifyCode(type, email, () =>
        {
            CorvaneUIManager.DismissLoading();
            CorvaneUIManager.ShowToastLanKey("had_send_code");
            // The mail is on its way even if the cell is gone, so the toast comes first and just
            // the work on the cell is skipped.
            if (!this)
                return;
            // The note is gone before everybody has read it.
            SetPlaceholder("input_sent_code");
            inputField.Select();
            CountDown().Forget();
        }, CorvaneInput.Fail);
    }

    /// <summary>The next code can be asked for at once.</summary>
    public void StopTimer()
    {
        // Makes a waiting CountDown outdated. Without it, that run would wake up and count on from
        // 0 or disturb a newer one.
        countdowns++;
        codeSecond = 0;
        Show();
    }

    protected override void Awake()
    {
        SetPlaceholder("please_input_verify_code");
        // Looks the callback up at the tap, so the dialog may set or replace it after Awake.
        sendButton.OnClick.AddListener(() => callback?.Invoke());
        Show();
    }

    void SetPlaceholder(string key) => ((SdfText)inputField.Placeholder!).text = CorvaneLangueUtil.GetLangStr(key);

    async VeltTask CountDown()
    {
        // Example: run 1 waits at 40 when StopTimer raises countdowns to 2; on waking it finds 1
        // against 2 and returns without touching codeSecond. Undisturbed, it shows 60s down to 1s
        // and then frees the button.
        var own = ++countdowns;
        for (codeSecond = WaitSeconds; codeSecond >= 1; codeSecond--)
        {
            Show();
            await VeltTask.Delay(1000);
            if (!this || own != countdowns)
                return;
        }
        StopTimer();
    }

    void Show()
    {
        sendText.text = codeSecond >= 1 ? $"{codeSecond}s" : CorvaneLangueUtil.GetLangStr("send_verify_code");
        sendText.color = codeSecond >= 1 ? new Color(1, 1, 1, 0.5f) : Color.White;
    }
}
