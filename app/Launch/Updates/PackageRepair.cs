using DAraz;
using Halvor.Plugins;
using Orvex.Core;
using Orvex.SDK;
using Orvex.Utility;
using VeltEngine;
using ZResource;

namespace Orvex.Launch;

/// <summary>What happens when installed packages cannot be used.</summary>
public static class PackageRepair
{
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

    /// <summary>Ends when the player wants to play all the same. With a repair the program ends.</summary>
    public static async VeltTask Offer(IReadOnlyCollection<string> packages)
    {
        ZDebug.LogError("Damaged or missing packages: {0}", string.Join(' ', packages));
        bool? repair = null;
        UpdaterUI.ShowYesNoBox(Language.GetText("EMULATOR_ALERT_TITLE"), Language.GetText("DOWNLOAD_FIX_RES_MSG"),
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
