/*
 * Asks for consent where Start requires it and goes on to Startup only after a yes to both
 * dialogs, or when this version was accepted before. The buttons of a dialog complete a task that
 * the check awaits. After the second yes the version is stored and the dialog templates are
 * unloaded before the start goes on.
 */
using DAraz;
using Halvor.Plugins;
using Orvex.Core;
using VeltEngine;
using VeltEngine.Sdft;

namespace Orvex.Launch;

partial class GameEntry
{
    const string AcceptedVersionKey = "EULA_VERSION";

    Scenode? privacyTmplet_, permissionTmplet_;

    /// <summary>Each version of the program asks once. Whoever does not agree cannot play.</summary>
    async VeltTask CheckPrivacyAndPermissionStatusAsync()
    {
        try
        {
            if (Preferences.GetString(AcceptedVersionKey) != Application.Version)
            {
                // A no to the privacy dialog skips the permission dialog, because || stops at the
                // first true.
                if (!await ShowPrivacyDialogAsync() || !await ShowPermissionTipsDialogAsync())
                {
                    GameContext.QuitGame();
                    return;
                }
                // Stored only after both answers, so a player who leaves between them is asked
                // both again at the next start.
                Preferences.SetString(AcceptedVersionKey, Application.Version);
                Preferences.Save();
                await DropDialogs();
            }
            Startup();
        }
        catch (Exception e)
        {
            ZDebug.LogError("CheckPrivacyAndPermissionStatusAsync Exception: {0}", e);
        }
    }

    VeltTask<bool> ShowPrivacyDialogAsync() => Ask("tmplets/privacy_popup", "PRIVACY_DIALOG", out privacyTmplet_);

    VeltTask<bool> ShowPermissionTipsDialogAsync() => Ask("tmplets/permission_popup", "PERMISSION_TIPS_DIALOG", out permissionTmplet_);

    /// <summary>
    /// An async method cannot have an out parameter, so this one returns the task of a source that
    /// the buttons complete. The texts come from keys with a common beginning, such as
    /// PRIVACY_DIALOG_TITLE.
    /// </summary>
    VeltTask<bool> Ask(string address, string texts, out Scenode template)
    {
        template = BuiltIn.Load<Scenode>(address) ?? throw new FileNotFoundException($"The dialog {address} is missing.");
        var answer = new VeltTaskSource<bool>();
        var dialog = Instantiate(template, Transform).GetComponent<DialogWindow>()!;
        dialog.Show(Language.GetText(texts + "_TITLE"), Language.GetText(texts + "_CONTENT"),
            Language.GetText(texts + "_BUTTON_AGREE"), Language.GetText(texts + "_BUTTON_REJECT"),
            () => answer.TrySetResult(true), () => answer.TrySetResult(false));
        dialog.SetContentLink((link, _) => Application.OpenUrl(link));
        return answer.Task;
    }

    async VeltTask DropDialogs()
    {
        // Both templates are set here, since this runs only after both dialogs were shown.
        Assets.Unload(privacyTmplet_!);
        Assets.Unload(permissionTmplet_!);
        privacyTmplet_ = permissionTmplet_ = null;
        FontAsset.ClearGlyphs();
        GC.Collect();
        // The unloading takes several frames at times; waiting one frame at a time keeps the
        // program running meanwhile.
        var unload = Assets.UnloadUnused();
        while (!unload.IsDone)
            await VeltTask.NextFrame();
        GC.Collect();
    }
}
