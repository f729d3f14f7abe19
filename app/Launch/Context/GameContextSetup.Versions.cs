/*
 * Reads the versions of the resources and of the code update from the meta file in each one's
 * folder and writes them to the run context. ReadVersions answers a missing or unreadable meta
 * with empty values, so a repeated call also clears what an earlier one had set. The code update
 * is matched against AppVersion and AppBuildNumber, which therefore have to be set before.
 */
using DAraz;
using Orvex.Core;
using Orvex.Utility;
using ZResource;

namespace Orvex.Launch;

public static partial class GameContextSetup
{
    /// <summary>The signed list of an update's files. It also tells the versions.</summary>
    internal const string MetaName = "resources.meta3";

    extension(GameContext)
    {
        /// <summary>Again after each update.</summary>
        public static void SetupVersion()
        {
            (GameContext.ResourceVersion, GameContext.ResourceBuildNumber, GameContext.ResourcePatchVersion, GameContext.ResourcePatchBuildNumber) =
                ReadVersions(ZPath.GetResourcesPath());
            var code = ReadVersions(ZPath.GetCSharpUpdatePath());
            // A code update counts only for the very build it was made for: with the program at
            // 1.2.0 build 50, an update based on 1.2.0 build 49 leaves KodelVersion null and
            // KodelBuildNumber 0.
            var isForThisBuild = code.Base == GameContext.AppVersion && code.BaseBuild == GameContext.AppBuildNumber;
            (GameContext.KodelVersion, GameContext.KodelBuildNumber) = isForThisBuild ? (code.Patch, code.PatchBuild) : (null, 0);
            // A null base means that no meta could be read, which ReadVersions has logged already,
            // so it is not reported as a mismatch.
            if (code.Base != null && !isForThisBuild)
                ZDebug.LogError("[GameContext]SetupVersion - CShare update not match with app version");

            Log($"Ver:{GameContext.Version} AppVer:{GameContext.AppVersion} AppBuildNumber:{GameContext.AppBuildNumber}");
            Log($"KodelVer:{GameContext.KodelVersion} KodelBuildNumber:{GameContext.KodelBuildNumber}");
            Log($"ResourceVer:{GameContext.ResourceVersion} ResourceBuildNumber:{GameContext.ResourceBuildNumber}");
            Log($"ResourcePatchVer:{GameContext.ResourcePatchVersion} ResourcePatchBuildNumber:{GameContext.ResourcePatchBuildNumber}");
        }
    }

    static (string? Base, int BaseBuild, string? Patch, int PatchBuild) ReadVersions(string folder)
    {
        // The name is appended as it is, so the folder has to end with a separator.
        var path = folder + MetaName;
        // Having no meta is logged as plain information; only a meta that exists and cannot be
        // read is an error.
        if (!File.Exists(path))
        {
            Log($"meta not exist at: {path}");
            return default;
        }
        try
        {
            using var meta = File.OpenRead(path);
            if (ResourcesMetaHelper.ReadResVersion(meta, out var version, out var build, out var patch, out var patchBuild))
                return (version, build, patch, patchBuild);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            ZDebug.LogError(e);
        }
        // Reached when the file cannot be opened or read and also when ReadResVersion refuses its
        // content. Exceptions of other kinds go on to the caller.
        ZDebug.LogError($"[GameContext]SetupVersion - Read version frome {path} failed;");
        return default;
    }

    static void Log(string text) => ZDebug.LogProduct("[GameContext]SetupVersion - " + text);
}
