/*
 * Checks what happens at the launch when downloaded packages are missing or cut short. The
 * constructor copies the packages that come with the app into the resource folder, sets the
 * resource manager to use them, and brings up just the dialogs. A test then spoils some packages,
 * calls CheckInstalled, answers its question with a click and steps the engine once for the answer
 * to take effect. Dispose removes the copies and restores the static settings.
 */
using System.Reflection;
using Engine.Tests;
using Halvor.Plugins;
using Orvex.Core;
using Orvex.Launch;
using Orvex.SDK;
using Orvex.Utility;
using VeltEngine;
using VeltEngine.EventSystems;
using VeltEngine.Sdft;
using VeltEngine.UI;
using ZResource;

namespace Client.Tests;

/// <summary>Packages that were downloaded, some of them spoilt.</summary>
public sealed class PackageRepairTests : IDisposable
{
    static readonly string folder = ZPath.GetResourcesPath();

    readonly (bool, bool) mode = (ResourceManager.PkgMode, ResourceManager.SmallPacket);

    public PackageRepairTests()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        foreach (var package in Directory.GetFiles(Path.Combine(Application.StreamingAssetsPath, "container"), "*.pkg"))
            File.Copy(package, folder + Path.GetFileName(package), true);
        (ResourceManager.PkgMode, ResourceManager.SmallPacket) = (true, true);
        ZFileWrapper.InitWrapper();

        // Only the dialogs of the launch scene are wanted here. Their classes must be there before the scene is read.
        Assembly.Load("Orvex.Launch");
        var scene = BuiltIn.Load<Scenode>("launch/scene")!;
        // The dialogs come with UpdaterUI, and clicks need the event system. The other roots are
        // left out, so the launch itself does not begin.
        foreach (Transform root in scene.Transform)
            if (root.GetComponent<UpdaterUI>() || root.GetComponent<EventSystem>())
                VeltObject.Instantiate(root.Scenode);
    }

    public void Dispose()
    {
        GameContext.EnableHotUpdate = false;
        Plugins._allPlugins.Remove(ZHotUpdate.HOTUPDATE_CAPABILITY);
        (ResourceManager.PkgMode, ResourceManager.SmallPacket) = mode;
        foreach (var package in Directory.GetFiles(folder, "*.pkg"))
            File.Delete(package);
        EngineHost.Stop();
    }

    /// <summary>
    /// One byte less leaves a package that is there but not whole, which a check for the file's
    /// name alone would accept.
    /// </summary>
    static void Cut(string package)
    {
        using var file = File.OpenWrite(folder + package);
        file.SetLength(file.Length - 1);
    }

    static void Answer(string button) =>
        UiDriver.Click(VeltObject.FindAll<Button>().Single(b => b.GetComponentInChildren<SdfText>()?.text == Language.GetText(button)));

    /// <summary>
    /// Nothing is asked, so the result is there at once, without a step of the engine.
    /// </summary>
    [Fact]
    public void Whole_packages_raise_no_question() => Assert.True(PackageRepair.CheckInstalled().IsReadyMade);

    /// <summary>
    /// In each case m2 is missing and m1 is cut. Only with hot update enabled and an updater
    /// present is m1 removed; otherwise it stays, spoilt as it is.
    /// </summary>
    [Theory]
    [InlineData(false, true, "m0.pkg m1.pkg")]   // nobody would bring them back
    [InlineData(true, false, "m0.pkg m1.pkg")]
    [InlineData(true, true, "m0.pkg")]
    public void A_repair_removes_what_the_next_start_fetches_again(bool isEnabled, bool hasUpdater, string left)
    {
        GameContext.EnableHotUpdate = isEnabled;
        // Add would throw if the key were there already.
        Plugins._allPlugins.Remove(ZHotUpdate.HOTUPDATE_CAPABILITY);
        if (hasUpdater)
            Plugins._allPlugins.Add(ZHotUpdate.HOTUPDATE_CAPABILITY, new UpdateStateTests.UpdatePlugin());
        File.Delete(folder + "m2.pkg");
        Cut("m1.pkg");
        var check = PackageRepair.CheckInstalled();
        Answer("YES_BTN");
        EngineHost.Step(0.02f);

        Assert.True(EngineHost.QuitRequested);
        // Still pending, so a launch that waits for the check does not go on while the game quits.
        Assert.Equal(VeltTaskStatus.Pending, check.Status);
        // The pattern takes in m0 to m2 but not meta.pkg. Sorted, as the files come in no promised
        // order.
        Assert.Equal(left, string.Join(' ', Directory.GetFiles(folder, "m?.pkg").Select(Path.GetFileName).Order()));
    }

    [Fact]
    public void The_player_may_go_on_without_a_repair()
    {
        // The question is raised for this package too, not only for the numbered ones.
        File.Delete(folder + "meta.pkg");
        var check = PackageRepair.CheckInstalled();
        Answer("NO_BTN");
        EngineHost.Step(0.02f);
        Assert.Equal((VeltTaskStatus.Succeeded, false), (check.Status, EngineHost.QuitRequested));
    }
}
