/*
 * Shows by which platform the current account signs in and offers linking, signing out and
 * deletion. OnResume reads the user and sets what depends on him; Start calls it once and then
 * wires the buttons. LeaveAccountToStore is shared with CorvaneLinkThirdCenter and takes the last
 * two choices away from store players.
 */
using Orvex;
using VeltEngine;
using VeltEngine.Sdft;
using VeltEngine.UI;

namespace COM.Corvane.PC;

/// <summary>What the player can do with an account that he has by way of another platform.</summary>
public sealed class CorvaneThirdCenter : CorvaneUIElement
{
    const float StoreHeight = 235;

    [SerializeField] SdfText titleTxt = null!;
    [SerializeField] SdfText typeTxt = null!;
    [SerializeField] Button linkBt = null!;
    [SerializeField] Button signOutBt = null!;
    [SerializeField] Button deleteBt = null!;
    [SerializeField] Button close = null!;
    [SerializeField] Scenode box = null!;

    public override void OnResume()
    {
        base.OnResume();
        // Without a user the label and the link button stay as they are.
        if (CorvanePC.GetCurrentUser() is not { } user)
            return;
        var type = (CorvaneLoginType)user.GetCurrentLoginType();
        // Own texts come first, NameOf serves the rest: a Steam account shows Steam, and a type
        // that NameOf does not know shows Third Platform.
        typeTxt.text = type switch
        {
            CorvaneLoginType.GuestAccount => CorvaneLangueUtil.GetLangStr("guest_account"),
            CorvaneLoginType.CRAccount => "CrunchyRoll",
            CorvaneLoginType.CorvaneAccount => "Corvane",
            _ => CorvaneLangueUtil.NameOf(type) ?? "Third Platform",
        };
        // Hidden here and not shown again by this class, even if a later resume finds another
        // type.
        if (type is CorvaneLoginType.CRAccount or CorvaneLoginType.CorvaneAccount)
            linkBt.Scenode.SetActive(false);
    }

    protected override void Start()
    {
        OnResume();
        titleTxt.text = CorvaneLangueUtil.GetLangStr("current_account");
        Set(linkBt, "link_corvane", () => CorvaneUIManager.ShowUI<CorvaneLinkAlert>());
        Set(signOutBt, "sign_out", CorvanePC.Logout);
        Set(deleteBt, "delete_account", AccountDeletion.Ask);
        Set(close, null, CorvaneUIManager.DismissAll);
        if (CorvaneInitParam.IsSteamOrEpic())
            LeaveAccountToStore(box, StoreHeight, signOutBt, deleteBt);
    }

    /// <summary>Who came by a store stays signed in as long as he has the game there.</summary>
    internal static void LeaveAccountToStore(Scenode box, float height, Button signOut, Button delete)
    {
        signOut.Scenode.SetActive(false);
        delete.Scenode.SetActive(false);
        // Just the height changes, for the room that the two hidden buttons leave; the width is
        // kept.
        var rect = (RectTransform)box.Transform;
        rect.SizeDelta = rect.SizeDelta with { Y = height };
    }
}
