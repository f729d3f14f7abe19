/*
 * Shows which identity providers are tied to the account and ties or unties them. A tap on a cell
 * runs Tap, which asks first if the cell is linked, then has the player sign in at the provider;
 * the id and token from there go to Change, which sends the request. Its answer updates the
 * partner token, the cells, the stored user and the game, in that order. The cells hold the linked
 * state, so Start sets their types before it refreshes them from the current user.
 */
using Orvex;
using VeltEngine;
using VeltEngine.UI;

namespace COM.Corvane.PC;

/// <summary>Links the account with identity providers, by which the player can then sign in too.</summary>
public sealed class CorvaneLinkThirdCenter : CorvaneUIElement
{
    const float StoreHeight = 210;

    [SerializeField] CorvaneLinkThirdCell googleCell = null!;
    [SerializeField] CorvaneLinkThirdCell appleCell = null!;
    [SerializeField] CorvaneLinkThirdCell crCell = null!;
    [SerializeField] Button signOutBt = null!;
    [SerializeField] Button deleteBt = null!;
    [SerializeField] Button close = null!;
    [SerializeField] Scenode box = null!;

    protected override void Start()
    {
        Title("linked_accounts");
        googleCell.SetCellType(CorvaneLoginType.GoogleAccount, () => Tap(googleCell, "Google", CorvaneLoginType.GoogleAccount, CorvaneHttp.GetGoogleId));
        appleCell.SetCellType(CorvaneLoginType.AppleAccount, () => Tap(appleCell, "Apple", CorvaneLoginType.AppleAccount, CorvaneHttp.GetAppleId));
        crCell.SetCellType(CorvaneLoginType.CRAccount, () => Tap(crCell, "Crunchyroll", CorvaneLoginType.CRAccount, CorvaneHttp.GetCrId));
        Set(signOutBt, "sign_out", CorvanePC.Logout);
        Set(deleteBt, "delete_account", AccountDeletion.Ask);
        Set(close, null, CorvaneUIManager.DismissAll);
        RefreshState(CorvanePC.GetCurrentUser());
        // Store players get neither signing out nor deletion here; the box shrinks to 210 to fit
        // what is left.
        if (CorvaneInitParam.IsSteamOrEpic())
            CorvaneThirdCenter.LeaveAccountToStore(box, StoreHeight, signOutBt, deleteBt);
    }

    /// <summary>
    /// Stops waiting for a provider's sign-in that the player has begun but not finished.
    /// </summary>
    protected override void OnDestroy() => CorvaneHttp.StopLoop();

    void RefreshState(CorvaneUserModel? user)
    {
        foreach (var cell in (ReadOnlySpan<CorvaneLinkThirdCell>)[googleCell, appleCell, crCell])
            cell.RefreshState(user);
    }

    /// <summary>
    /// The three providers differ just in the function that fetches the id, so it is passed in as
    /// identify; on success it hands over id and token, on failure code and message.
    /// </summary>
    void Tap(CorvaneLinkThirdCell cell, string name, CorvaneLoginType type, Action<Action<string, string>, Action<int, string>> identify)
    {
        if (cell.IsLinked)
            ShowAlert($"UnBind {name} Account", $"Do you want to unbind {name} account?", () =>
            {
                // Takes the question away before the provider's sign-in begins.
                CorvaneUIManager.Dismiss();
                Identify();
            }, "cancel");
        else
            Identify();

        // The player shows that the identity is his, also to give it up.
        void Identify() => identify((id, token) => Change(cell, type, id, token), CorvaneUIManager.ShowToast);
    }

    void Change(CorvaneLinkThirdCell cell, CorvaneLoginType type, string thirdId, string crRefreshToken)
    {
        // Decided once, before the request: RefreshState changes the cell when the answer arrives,
        // and asking IsLinked again after that would turn the meaning round. A cell that shows
        // Link gives true and calls BindOldAccount.
        var links = !cell.IsLinked;
        var change = links ? (Action<CorvaneLoginType, string, string, Action<CorvaneUserModel?>, Action<int, string>>)CorvaneHttp.BindOldAccount : CorvaneHttp.UnBindOldAccount;
        change(type, thirdId, "", user =>
        {
            // The token is of use for Crunchyroll alone. It is kept under the user's id after
            // linking; after unlinking, or when no user came back, the stored one is removed.
            if (type == CorvaneLoginType.CRAccount && links && user != null)
                CorvaneStringUtil.SavePartnerToken(user.userId, crRefreshToken);
            else if (type == CorvaneLoginType.CRAccount)
                CorvaneStringUtil.RemovePartnerToken();
            // The dialog may be closed before the answer comes. Then just the cells are skipped;
            // saving the user and telling the game must still happen.
            if (this)
                RefreshState(user);
            CorvaneUIManager.ShowToastLanKey("operate_success");
            CorvaneHttp.SaveToLocalAndCallback(user, null, CorvaneCloseType.None, false);
            if (links)
                CorvaneHttp.GetPcCallback()?.OnCorvanePCBindThirdPlatformSuccess((CorvaneBindType)type);
            else
                CorvaneHttp.GetPcCallback()?.OnCorvanePCUnBindThirdPlatformSuccess((CorvaneBindType)type);
            CorvaneHttp.CheckUserVIPType();
        }, (code, message) => ShowAlert(links ? "Bind Failed" : "UnBind Failed", $"{code}: {message}", null, null));
    }

    /// <summary>
    /// Without a callback the key is left out altogether, while a null cancel text is passed on as
    /// null. Failure messages use both.
    /// </summary>
    static void ShowAlert(string title, string msg, Action? callback, string? cancelString)
    {
        var configs = new Dictionary<string, object?> { ["title"] = title, ["content"] = msg, ["confirm"] = "Confirm", ["cancel"] = cancelString };
        if (callback != null)
            configs["callback"] = callback;
        CorvaneUIManager.ShowUI<CorvaneConfirmAlert>(configs);
    }
}
