namespace COM.Corvane.PC;

/// <summary>Asks twice before the account goes.</summary>
static class AccountDeletion
{
    public static void Ask() => Ask("delete_account_content", "confirm", () => Ask("second_apply_content", "delete_account", UploadDelete));

    static void Ask(string content, string confirm, Action onConfirm) => CorvaneUIManager.ShowUI<CorvaneConfirmAlert>(new()
    {
        ["title"] = CorvaneLangueUtil.GetLangStr("delete_account"),
        ["content"] = CorvaneLangueUtil.GetLangStr(content),
        ["cancel"] = CorvaneLangueUtil.GetLangStr("cancel"),
        ["confirm"] = CorvaneLangueUtil.GetLangStr(confirm),
        ["callback"] = (Action)(() =>
        {
            CorvaneUIManager.Dismiss();
            onConfirm();
        }),
    });

    static void UploadDelete()
    {
        CorvaneUIManager.ShowLoading();
        CorvaneHttp.DeleteRequest(() =>
        {
            CorvanePCImpl.SdkEvent("account_delete", false);
            CorvanePC.Logout();
            CorvaneHttp.GetPcCallback()?.OnCorvanePCAccountDeleteSuccess();
        }, CorvaneInput.Fail);
    }
}
