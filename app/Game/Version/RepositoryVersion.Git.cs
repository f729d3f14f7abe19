using System.Diagnostics;
using System.Globalization;
using Newtonsoft.Json;
using Orvex.Utility;
using ZResource;

namespace Orvex.Version;

// For the build: writes what the package is made of.
partial class RepositoryVersion
{
    public static string createPackageInfoJsonStringByGit() => JsonConvert.SerializeObject(new PackageInfoJson
    {
        orvex_client = createRepositoryInfoByGit(ZPath.ProjectPath),
        orvex_art = createRepositoryInfoByGit(ZPath.ProjectPath + "/../orvex-art"),
        orvex_config = createRepositoryInfoByGit(ZPath.ProjectPath + "/../orvex-config"),
        orvex_idl = JsonConvert.DeserializeObject<RepositoryInfo>(ZResLoader.Instance.GetString("idl.json")),
    });

    public static RepositoryInfo createRepositoryInfoByGit(string workspace)
    {
        var last = Git(workspace, "log", "-n", "1", "--format=%H%n%cI").Split('\n');
        return new()
        {
            branch = Git(workspace, "rev-parse", "--abbrev-ref", "HEAD"),
            commit = last[0],
            date = DateTimeOffset.TryParse(last[^1], CultureInfo.InvariantCulture, out var date) ? date.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture) : null,
        };
    }

    static string Git(string workspace, params string[] arguments)
    {
        using var git = Process.Start(new ProcessStartInfo("git", arguments) { WorkingDirectory = workspace, RedirectStandardOutput = true })!;
        var output = git.StandardOutput.ReadToEnd();
        git.WaitForExit();
        return output.Trim();
    }
}
