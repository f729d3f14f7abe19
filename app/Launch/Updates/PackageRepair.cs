using DAraz;
using Halvor.Plugins;
using Orvex.SDK;
using Orvex.Utility;
using VeltEngine;
using ZResource;

namespace Orvex.Launch;

/// <summary>What happens when installed packages cannot be used.</summary>
public static class PackageRepair
{
    /// <summary>Stores the build whose packages were compared with their digests.</summary>
    public const string CheckedBuildKey = "[PKG_COMPLETENESS_CHECK]";

    /// <summary>Sees at a glance whether packages are missing, cut short or of another build, so each start can do it.</summary>
    public static VeltTask CheckInstalled()
    {
        if (!ResourceManager.PkgMode)
            return VeltTask.Completed;
        var faulty = ResourceManager.FindMissingPkg();
        if (!ResourceManager.VerifyPkg(out var broken))
            faulty.AddRange(broken.Values.Select(package => package.Path));
        return faulty.Count == 0 ? VeltTask.Completed : Offer(faulty);
    }

    /// <summary>The start cannot go on. Damaged files are the usual reason, and then a repair helps.</summary>
    public static async VeltTask ExplainFailedStart()
    {
        if (ResourceManager.PkgMode)
        {
            var faulty = ResourceManager.FindMissingPkg();
            faulty.AddRange(await ResourceManager.FindChangedPkg(static _ => { }));
            if (faulty.Count > 0)
                await Offer(faulty);
        }
        await Refuse("TIPS_TITLE", "START_FAILED_CONTENT", "QUIT_BTN");
    }

    /// <summary>This start compares all packages with their digests, whatever an earlier one found.</summary>
    public static void CheckAgain() => Preferences.DeleteKey(CheckedBuildKey);

    /// <summary>A message after which only the end of the program is left.</summary>
    internal static async VeltTask Refuse(string title, string message, string button)
    {
        UpdaterUI.ShowConfirmBox(Language.GetText(title), Language.GetText(message), Language.GetText(button), () =>
        {
            UpdaterUI.CloseDialog();
            Application.Quit();
        });
        while (true)
            await VeltTask.NextFrame();
    }

    /// <summary>Ends when the player wants to play all the same. With a repair the program ends.</summary>
    public static async VeltTask Offer(IReadOnlyCollection<string> packages)
    {
        ZDebug.LogError("Damaged or missing packages: {0}", string.Join(' ', packages));
        bool? repair = null;
        UpdaterUI.ShowYesNoBox(Language.GetText("EMULATOR_ALERT_TITLE"), Language.GetText("REPAIR_PACKAGES_CONTENT"),
            Language.GetText("YES_BTN"), Language.GetText("NO_BTN"), () => repair = true, () => repair = false);
        while (repair == null)
            await VeltTask.NextFrame();
        UpdaterUI.CloseDialog();
        if (repair == false)
            return;
        if (ZHotUpdate.CanUpdate)
            RemoveDownloaded(packages);
        Application.Quit();
        while (true)
            await VeltTask.NextFrame();
    }

    /// <summary>The next update fetches them again. Nobody would replace what was installed with the program.</summary>
    static void RemoveDownloaded(IEnumerable<string> packages)
    {
        foreach (var path in packages.Where(path => path.StartsWith(ZPath.GetResourcesPath(), StringComparison.Ordinal)))
        {
            try
            {
                File.Delete(path);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                ZDebug.LogError(e);
            }
        }
    }
}
