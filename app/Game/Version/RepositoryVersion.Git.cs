/*
 * Builds the JSON text that records a package's sources. Client, art and config are described by
 * asking git in their folders, while the IDL entry is read from idl.json. The tools and server
 * entries are not set here.
 */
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
        // One call fetches the commit hash and the commit date on two lines. Split returns at
        // least one element, so both indexes below exist even if git answers nothing; the date
        // then fails to parse and becomes null.
        var last = GitUtil.ProcessCommandGit(workspace, "log -n 1 --format=%H%n%cI").Split('\n');
        return new()
        {
            branch = GitUtil.ProcessCommandGit(workspace, GitUtil.COMMAND_GIT_CUR_BRANCH),
            commit = last[0],
            date = DateTimeOffset.TryParse(last[^1], CultureInfo.InvariantCulture, out var date) ? date.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture) : null,
        };
    }
}
