using Halvor.Plugins;
using Orvex.SDK;
using VeltEngine;
using VeltEngine.Sdft;
using VeltEngine.UI;

partial class UpdaterUI
{
    /// <summary>Stored as 1 to have the next start repair what is installed.</summary>
    public const string PLAYER_PREFS_FIX_RESOURCES_FLAG = "should_fix_resources";

    [SerializeField] Button? repairBtn_ = null;
    [SerializeField] Scenode? continueRoot_ = null;
    [SerializeField] SdfText? continueText_ = null;
    [SerializeField] Button? continueBtn_ = null;

    public static void ShowRepairBtn(bool show)
    {
        if (instance_)
            instance_!.showRepair(show);
    }

    /// <summary>Offers to go on with a download that was interrupted.</summary>
    public static void ShowContinuePopup()
    {
        if (!instance_)
            return;
        SetText(instance_!.continueText_, Language.GetText("HOTUPDATE_CONTINUE_DOWNLOAD"));
        Label(instance_.continueBtn_, "CONTINUE_BTN");
        instance_.continueRoot_?.SetActive(true);
        SetClick(instance_.continueBtn_, () =>
        {
            CloseContinuePopup();
            ZHotUpdate.Upgrade();
        });
    }

    public static void CloseContinuePopup()
    {
        if (instance_)
            instance_!.continueRoot_?.SetActive(false);
    }

    void showRepair(bool show)
    {
        if (!repairBtn_)
            return;
        repairBtn_!.Scenode.SetActive(show);
        Label(repairBtn_, "REPAIR_BTN");
        SetClick(repairBtn_, AskForRepair);
    }

    static void AskForRepair() => ShowYesNoBox(Language.GetText("TIPS_TITLE"), Language.GetText("FIX_RESOURCES_CONTENT"),
        Language.GetText("QUIT_BTN"), Language.GetText("NO_BTN"), () =>
        {
            Preferences.SetInt(PLAYER_PREFS_FIX_RESOURCES_FLAG, 1);
            Application.Quit();
        }, CloseDialog);

    static void Label(Button? button, string key)
    {
        if (button)
            SetText(button!.GetComponentInChildren<SdfText>(includeInactive: true), Language.GetText(key));
    }
}
