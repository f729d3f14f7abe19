/*
 * Puts up the updater's dialogs in a headless engine, together with a web server that plays the
 * publisher, and lets a test drive both. The constructor swaps process-wide settings such as the
 * server's address and the source of the public key, and Dispose puts these back, so two stages
 * must not live at once. Update only begins a run; it moves on while Until steps the engine, the
 * plugin and the server, and Answer and AwaitEnd wait through it.
 */
extern alias server;

using System.Reflection;
using System.Security.Cryptography;
using System.Text;
using COM.Corvane.SDK;
using Engine.Tests;
using Halvor.Plugins.HotUpdate;
using Halvor.Plugins.Updates;
using Orvex.Core;
using Orvex.Launch;
using Orvex.Utility;
using server::VexorServer.Publisher;
using VeltEngine;
using VeltEngine.EventSystems;
using VeltEngine.Platform;
using VeltEngine.Sdft;
using VeltEngine.UI;
using ZResource;

namespace Client.Tests.Updates;

/// <summary>The update before a game, with its dialogs and a publisher on this machine.</summary>
sealed class UpdateStage : IDisposable
{
    /// <summary>
    /// Field initializers run before the constructor's body, so this and the next field hold the
    /// values from before the stage, and Dispose can restore them.
    /// </summary>
    readonly string address = PublisherServer.Address;
    readonly Func<Stream?> shippedKey = SignatureHelper.OpenKey;

    public UpdateStage()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        SignatureHelper.OpenKey = () => new MemoryStream(Encoding.ASCII.GetBytes(Key.ExportSubjectPublicKeyInfoPem()));
        (NimbraLibrary.MakeVersionCore, NimbraLibrary.MakeGlobbinCore) = (static () => new VersionCore(), static () => new GlobbinCore());
        // Port 0 lets the system choose a free one, so the address is known only afterwards.
        Web = new(0);
        PublisherServer.Address = Web.Address;
        Assembly.Load("Orvex.Launch");
        foreach (Transform root in BuiltIn.Load<Scenode>("launch/scene")!.Transform)
            if (root.GetComponent<UpdaterUI>() || root.GetComponent<EventSystem>())
                VeltObject.Instantiate(root.Scenode);
        // Tells how much room there is.
        Halvor.Plugins.Plugins.Add(new AndroidPlatform());
        Plugin = new();
        Plugin.OnUpdated += (_, e) => Ended = e.IsSuccess;
        // As the start of the game would read them.
        (GameContext.AppVersion, GameContext.AppBuildNumber, GameContext.DefaultLanguageIdx) = ("1.0.0", 1, 1);
        GameContext.SetupVersion();
    }

    public static RSA Key { get; } = RSA.Create(2048);

    public static string Resources => ZPath.GetResourcesPath();

    public static string Patches => ZPath.GetCSharpUpdatePath();

    public HotUpdatePlugin Plugin { get; }

    public WebService Web { get; private set; }

    /// <summary>How the last run ended; null while it goes on.</summary>
    public bool? Ended { get; private set; }

    public void Dispose()
    {
        Web.Dispose();
        (PublisherServer.Address, SignatureHelper.OpenKey) = (address, shippedKey);
        (NimbraLibrary.MakeVersionCore, NimbraLibrary.MakeGlobbinCore) = (null, null);
        EngineHost.Stop();
        // The folders stay and their content goes, so the next stage begins without downloaded
        // files.
        foreach (var folder in new[] { Resources, Patches })
            if (Directory.Exists(folder))
                foreach (var entry in new DirectoryInfo(folder).GetFileSystemInfos())
                    if (entry is DirectoryInfo below)
                        below.Delete(true);
                    else
                        entry.Delete();
    }

    public void Offer(string path, byte[] content) => Web.Get(path, request => WebAnswer.Part(content, request));

    /// <summary>Files that belong together, with their signed list.</summary>
    public void Offer(string folder, params (string Path, byte[] Content)[] files) => Offer(folder, 2, files);

    /// <summary>
    /// The version becomes the fourth part: 1.0.0 with 10 gives 1.0.0.10. Without files a signed,
    /// empty list is still offered; two files with the same path throw.
    /// </summary>
    public void Offer(string folder, int version, params (string Path, byte[] Content)[] files)
    {
        Offer($"{folder}/resources.meta3", ResourceList.Write(GameContext.AppVersion, GameContext.AppBuildNumber, $"{GameContext.AppVersion}.{version}", files.ToDictionary(file => file.Path, file => file.Content), Key));
        foreach (var (path, content) in files)
            Offer($"{folder}/{path}", content);
    }

    public void StopServer() => Web.Dispose();

    /// <summary>
    /// The same port keeps PublisherServer.Address valid, but what was offered before is gone with
    /// the old service.
    /// </summary>
    public void StartServer() => Web = new(Web.Port);

    public void Update()
    {
        // Cleared before the run begins, or a wait would take the end of the last run for that of
        // this one.
        Ended = null;
        Plugin.Update();
    }

    public void Until(Func<bool> condition, string what = "") => Wait.Until(condition, () =>
    {
        EngineHost.Step(0.02f);
        Plugin.OnGameUpdate(0);
        Web.Step();
    }, () => $"{what}; the dialog says {Asked}");

    /// <summary>What the open dialog says.</summary>
    public static string? Asked => Message is { Scenode.ActiveInHierarchy: true } text ? text.text : null;

    public void Answer(string question, string button)
    {
        Until(() => Asked?.Contains(question) == true, question);
        // The button is found by its text in the current language; Single throws when no open
        // button or more than one bears it.
        UiDriver.Click(VeltObject.FindAll<Button>().Single(b => b.Scenode.ActiveInHierarchy && b.GetComponentInChildren<SdfText>()?.text == Halvor.Plugins.Language.GetText(button)));
        // Without this wait, a second Answer to the same question could click the dialog that is
        // still closing.
        Until(() => Asked?.Contains(question) != true || Ended != null);
    }

    /// <summary>Until the run is over, without a question.</summary>
    public void AwaitEnd(bool isSuccess)
    {
        // An open question ends the wait too, so an unexpected dialog fails below at once instead
        // of being waited out.
        Until(() => Ended != null || Asked != null, "the end");
        Assert.Equal((isSuccess, (string?)null), (Ended == true, Asked));
    }

    /// <summary>
    /// Reads a private field by its name, so renaming dialogDesc_ breaks this at run time and not
    /// at build.
    /// </summary>
    static SdfText? Message => (SdfText?)typeof(UpdaterUI).GetField("dialogDesc_", BindingFlags.NonPublic | BindingFlags.Instance)!.GetValue(VeltObject.FindAll<UpdaterUI>().Single());
}
