/*
 * Checks what the launch takes from signed sources: the servers named in a link, the version named
 * in a list of files, and the patched code that may run. Publisher signs the links and makes the
 * lists, which the tests write into the update and resource folders. GameContext keeps its values
 * in static properties, so a test sets the app's version and build first, calls SetupVersion to
 * have the list read, and only then looks at the result. Dispose puts the static values and the
 * folder back for the tests that follow.
 */
using Data.Tests;
using Orvex.Core;
using Orvex.Launch;
using Orvex.Utility;
using VeltEngine;

namespace Client.Tests;

public sealed class LaunchContextTests : IDisposable
{
    readonly Publisher publisher = new();
    readonly (string Version, int Build) app = (GameContext.AppVersion, GameContext.AppBuildNumber);

    public LaunchContextTests()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        Directory.CreateDirectory(ZPath.GetCSharpUpdatePath());
    }

    public void Dispose()
    {
        (GameContext.AppVersion, GameContext.AppBuildNumber) = app;
        (GameContext.Environment, GameContext.Domain, GameContext.PorpexChannel, GameContext.EnableHotUpdate) = (GameContext.GameEnvironment.Product, "", 0, false);
        // The list goes before SetupVersion, which would otherwise take the version from it again.
        // A list that a test has already removed is no error here.
        File.Delete(ZPath.GetCSharpUpdatePath() + GameContextSetup.MetaName);
        GameContext.SetupVersion();
        publisher.Dispose();
        EngineHost.Stop();
    }

    static string Now => DateTimeOffset.UtcNow.ToUnixTimeSeconds().ToString();

    /// <summary>
    /// The first case shows that the key ENV may be in capitals and that the entry is unescaped. In
    /// the second, a porpex that is no number gives 0 and the first of two env values counts. The
    /// last three lack the signature, the right host or the right scheme, and leave the values as
    /// they were.
    /// </summary>
    [Theory]
    [InlineData("vexor://args?ENV=preview&porpex=12&entry=http%3A%2F%2Ftest%2FA&hotupdate=true", true, "Preview 12 http://test/A True")]
    [InlineData("vexor://args?env=test&porpex=a&env=other&new=1", true, "Test 0  False")]
    [InlineData("vexor://args?env=test", false, "Product 0  False")]
    [InlineData("vexor://other?env=test", true, "Product 0  False")]
    [InlineData("http://args?env=test", true, "Product 0  False")]
    public void A_signed_link_chooses_the_servers(string link, bool isSigned, string expected)
    {
        // Added before signing, so that the signature covers the time too.
        link += "&time=" + Now;
        GameContextSetup.ReadLaunchCommand(isSigned ? Publisher.Sign(link) : link);
        Assert.Equal(expected, $"{GameContext.Environment} {GameContext.PorpexChannel} {GameContext.Domain} {GameContext.EnableHotUpdate}");
    }

    /// <summary>
    /// Only the first case matches the list in both version and build, and takes 1.2.4 and 8 from
    /// it. With another build or another version the app keeps its own numbers, and its version
    /// gets .0 at the end.
    /// </summary>
    [Theory]
    [InlineData("1.2.3", 7, "1.2.4", 8)]
    [InlineData("1.2.3", 6, "1.2.3.0", 6)]
    [InlineData("1.2.2", 7, "1.2.2.0", 7)]
    public void Only_code_that_was_made_for_this_build_counts(string version, int build, string expected, int expectedBuild)
    {
        (GameContext.AppVersion, GameContext.AppBuildNumber) = (version, build);
        File.WriteAllBytes(ZPath.GetCSharpUpdatePath() + GameContextSetup.MetaName, Publisher.List(3));
        GameContext.SetupVersion();
        Assert.Equal((expected, expectedBuild), (GameContext.Version, GameContext.CurrentClientBuildNumber));
    }

    [Fact]
    public void Patched_code_runs_only_as_it_was_signed()
    {
        var folder = ZPath.GetCSharpUpdatePath();
        Directory.CreateDirectory(folder + "dhao");
        // Each name is one case. Good is complete, Changed has other code than was signed, Alone
        // has no data yet, and Unlisted is not in the list. Usable also asks for Missing, which
        // has no file at all.
        foreach (var name in (string[])["Good", "Changed", "Alone", "Unlisted"])
            File.WriteAllText($"{folder}{name}.dll.bytes", "code");
        // As long as the signed text, so a comparison of sizes would not notice it.
        File.WriteAllText(folder + "Changed.dll.bytes", "cope");
        foreach (var name in (string[])["Good", "Changed", "Unlisted"])
            File.WriteAllText($"{folder}dhao/{name}.dhao.bytes", "data");
        File.WriteAllBytes(folder + GameContextSetup.MetaName, Publisher.List(3,
            ("Good.dll.bytes", false, "code"), ("dhao/Good.dhao.bytes", false, "data"),
            ("Changed.dll.bytes", false, "code"), ("dhao/Changed.dhao.bytes", false, "data"), ("Alone.dll.bytes", false, "code")));

        (GameContext.AppVersion, GameContext.AppBuildNumber) = ("1.2.3", 7);
        Assert.Equal("Good", Usable());
        var patches = new CodePatches();
        // Changed after the patches were set up but before they are read, so a check made only at
        // the start would miss it.
        File.WriteAllText(folder + "Good.dll.bytes", "late");
        Assert.Null(Wait(patches.Read("Good")));
        File.WriteAllText(folder + "Good.dll.bytes", "code");

        // The data may have come with the resources.
        var resources = ZPath.GetResourcesPath();
        Directory.CreateDirectory(resources + "dhao");
        File.WriteAllText(resources + "dhao/Alone.dhao.bytes", "data");
        // The resources have a list of their own, which has to name the data for Alone to count.
        File.WriteAllBytes(resources + GameContextSetup.MetaName, Publisher.List(3, ("dhao/Alone.dhao.bytes", false, "data")));
        Assert.Equal("Good Alone", Usable());
        Directory.Delete(resources + "dhao", true);
        File.Delete(resources + GameContextSetup.MetaName);

        // The same files, but the list was made for build 7.
        GameContext.AppBuildNumber = 8;
        Assert.Equal("", Usable());
        foreach (var path in Directory.GetFiles(folder, "*", SearchOption.AllDirectories))
            File.Delete(path);
        Directory.CreateDirectory(folder);
    }

    /// <summary>
    /// Sets up the version anew, so that the lists now on disk count, and names the patches that
    /// can be read, in the fixed order of the array.
    /// </summary>
    static string Usable()
    {
        GameContext.SetupVersion();
        var patches = new CodePatches();
        return string.Join(' ', new[] { "Good", "Changed", "Alone", "Unlisted", "Missing" }.Where(name => Wait(patches.Read(name)) != null));
    }

    /// <summary>
    /// The engine has to be stepped for the task to go on. Any status but Pending ends the wait.
    /// </summary>
    static T Wait<T>(VeltTask<T> task)
    {
        Shared.Wait.Until(() => task.Status != VeltTaskStatus.Pending, () => EngineHost.Step(0.02f));
        return task.GetAwaiter().GetResult();
    }
}
