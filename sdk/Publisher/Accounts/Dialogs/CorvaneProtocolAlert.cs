/*
 * Holds the player at the publisher's terms until he has ticked both documents. Each tick box
 * flips its own flag, and SubmitTap lets him on when both are set: it stores the hash of the two
 * addresses, closes the dialog, completes the SDK's start and runs the callback it was given.
 * IsAccepted compares that stored hash with the present one.
 */
using VeltEngine;
using VeltEngine.Sdft;
using VeltEngine.UI;

namespace COM.Corvane.PC;

/// <summary>Asks the player to accept the publisher's terms, once for each version of them.</summary>
public sealed class CorvaneProtocolAlert : CorvaneUIElement
{
    const string StateKey = "protocol_state";

    [SerializeField] SdfText txtTitle = null!;
    [SerializeField] Button txtL = null!;
    [SerializeField] Button txtP = null!;
    [SerializeField] Button imgL = null!;
    [SerializeField] Button imgP = null!;
    [SerializeField] Button btnConfirm = null!;
    [SerializeField] Button close = null!;
    [SerializeField] Sprite check_on = null!;
    [SerializeField] Sprite check_off = null!;
    bool agreeL, agreeP;

    public static bool IsAccepted => CorvaneStringUtil.GetString(StateKey) == Version;

    /// <summary>
    /// Made from the two addresses, not from the documents' text: a changed address asks the player
    /// again, a changed text under the same address does not.
    /// </summary>
    static string Version => CorvaneStringUtil.GetMD5Hash(CorvaneInitParam.GetParam()?.privacyPolicyUrl + CorvaneInitParam.GetParam()?.userAgreementUrl);

    protected override void Start()
    {
        txtTitle.text = CorvaneLangueUtil.GetLangStr("protocol_title");
        Label(txtL, GetColorText("license_text_all", "license_text_color"));
        Label(txtP, GetColorText("policy_text_all", "policy_text_color"));
        Set(txtL, null, () => Application.OpenUrl(CorvaneInitParam.GetParam()?.userAgreementUrl ?? ""));
        Set(txtP, null, () => Application.OpenUrl(CorvaneInitParam.GetParam()?.privacyPolicyUrl ?? ""));
        Set(imgL, null, () => Tick(imgL, ref agreeL));
        Set(imgP, null, () => Tick(imgP, ref agreeP));
        Set(btnConfirm, "confirm", SubmitTap);
        Set(close, null, CorvaneUIManager.GoBack);
    }

    /// <summary>The part that leads to the document stands out.</summary>
    static string GetColorText(string allKey, string colorKey)
    {
        var (all, part) = (CorvaneLangueUtil.GetLangStr(allKey), CorvaneLangueUtil.GetLangStr(colorKey));
        // An empty part is caught first because Replace throws on an empty search string.
        // Otherwise each occurrence of the part in the sentence is coloured.
        return part == "" ? all : all.Replace(part, $"<color=#F76E40>{part}</color>");
    }

    /// <summary>
    /// Takes the flag by reference so that one method serves both boxes and changes the dialog's
    /// own field.
    /// </summary>
    void Tick(Button box, ref bool isAgreed)
    {
        isAgreed = !isAgreed;
        box.GetComponent<Image>()!.Sprite = isAgreed ? check_on : check_off;
    }

    void SubmitTap()
    {
        if (!agreeL || !agreeP)
        {
            // Names the first document that is still open: with neither ticked the licence hint
            // comes, and the policy hint after the licence is ticked.
            CorvaneUIManager.ShowToastLanKey(agreeL ? "hint_policy" : "hint_license");
            return;
        }
        // Stored before InitSuccess and the callback, so that code they run already finds
        // IsAccepted true.
        CorvaneStringUtil.SaveString(StateKey, Version);
        CorvaneUIManager.Dismiss();
        CorvanePCImpl.GetInstance().InitSuccess();
        Given<Action>("callback")?.Invoke();
    }
}
