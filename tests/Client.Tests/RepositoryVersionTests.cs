/*
 * Checks how build information is merged from two JSON texts, and how the panel of versions marks
 * and hides rows by comparing client with server. The merge is called directly, while the
 * comparison runs through a small panel built by hand with a single row. The panel gets its tables
 * from two static delegates, which outlive a test and are therefore emptied in Dispose. Each test
 * needs the engine, which the constructor starts and Dispose stops.
 */
using DAraz.Pool.Collections;
using Orvex.Version;
using VeltEngine;
using VeltEngine.Sdft;

namespace Client.Tests;

public sealed class RepositoryVersionTests : IDisposable
{
    public RepositoryVersionTests() => EngineHost.Start(new HostOptions { Headless = true });

    public void Dispose()
    {
        RepositoryVersionShowPanel.OnGetAllClientVersion = null;
        RepositoryVersionShowPanel.OnGetAllServerVersion = null;
        EngineHost.Stop();
    }

    /// <summary>
    /// The second text gives the leading value and the first follows behind "base-pack:". Hyphens
    /// become underscores, in the key "orvex-art" as in the branch "feature-x", so both texts meet
    /// under one repository. Those named in only one text, here idl and config, are left out. Text
    /// that is not JSON gives an empty table.
    /// </summary>
    [Fact]
    public void Downloaded_resources_name_their_build_before_the_installed_one()
    {
        var versions = RepositoryVersion.createInfoDict(
            """{ "orvex-art": { "branch": "feature-x", "commit": "abcdef123" }, "orvex_idl": { "commit": "1" } }""",
            """{ "orvex_art": { "branch": "main", "commit": "1234567aa" }, "orvex_config": { "branch": "main" } }""");
        var art = Assert.Single(versions).Value;
        Assert.Equal(("main base-pack:feature_x", "1234567aa base-pack:abcdef123"), (art.branch, art.commit));
        versions.Recycle();
        Assert.Empty(RepositoryVersion.createInfoDict("local", ""));
    }

    /// <summary>
    /// In the first row the commits differ only after their seventh character, which does not
    /// count. In the second the md5 behind "base-pack:" equals the server's, so only the commit is
    /// red. In the last an empty value on either side makes no difference. A row is hidden only if
    /// nothing in it is red.
    /// </summary>
    [Theory]
    [InlineData("abcdef1xyz", "", "abcdef1999", "", false, false, true)]
    [InlineData("abc", "aaaa base-pack:bbbb", "abd", "bbbb", true, false, false)]
    [InlineData("abc", "aaaa", "abc", "bbbb", false, true, false)]
    [InlineData("abc", "", "", "bbbb", false, false, true)]
    public void Differences_between_client_and_server_are_red(string clientCommit, string clientMd5, string serverCommit, string serverMd5, bool redCommit, bool redMd5, bool isHidden)
    {
        var root = new Scenode("panel", typeof(RectTransform));
        // The panel stays inactive until its private fields are set, so that nothing run on
        // activation finds them empty.
        root.SetActive(false);
        var row = new Scenode("row", typeof(RectTransform));
        row.Transform.SetParent(root.Transform, false);
        var item = row.AddComponent<RepositoryVersionShowItem>();
        item.RepositoryName = ERepositoryName.Art;
        var label = row.AddComponent<SdfText>();
        Set(item, "clientText_", label);
        var panel = root.AddComponent<RepositoryVersionShowPanel>();
        Set(panel, "itemParentTrans_", root.Transform);
        root.SetActive(true);

        RepositoryVersionShowPanel.OnGetAllClientVersion = () => Table(clientCommit, clientMd5);
        // The task is already complete, so the label can be read straight after RefreshUI without
        // stepping a frame.
        RepositoryVersionShowPanel.OnGetAllServerVersion = () => VeltTask<ZDictionary<ERepositoryName, RepositoryInfo>>.FromResult(Table(serverCommit, serverMd5));
        panel.RefreshUI();
        Assert.Equal((redCommit, redMd5), (label.text.Contains("<color=red>commit"), label.text.Contains("<color=red>md5")));
        panel.SetIsHideSameItem(true);
        Assert.Equal(isHidden, !row.ActiveSelf);
    }

    static ZDictionary<ERepositoryName, RepositoryInfo> Table(string commit, string md5)
    {
        var table = ZDictionary<ERepositoryName, RepositoryInfo>.Rent(8);
        table[ERepositoryName.Art] = new() { branch = "main", commit = commit, md5 = md5 };
        return table;
    }

    /// <summary>As a template does.</summary>
    static void Set(object component, string field, object value) =>
        component.GetType().GetField(field, System.Reflection.BindingFlags.Instance | System.Reflection.BindingFlags.NonPublic)!.SetValue(component, value);
}
