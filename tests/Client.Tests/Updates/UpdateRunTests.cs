/*
 * Runs whole updates against a publisher on this machine and checks which files reach the client's
 * folders, which version is recorded and how the run ends. Each test offers files through
 * UpdateStage, begins a run with Update, answers the dialogs by a piece of their text and waits in
 * AwaitEnd. Offers come before the run that should find them, and a dialog has to be answered
 * before AwaitEnd, which fails while one is open.
 */
extern alias server;

using System.Security.Cryptography;
using System.Text;
using Halvor.Plugins.HotUpdate;
using Orvex.Core;
using Orvex.Utility;
using server::VexorServer.Publisher;
using VeltEngine;
using VeltEngine.Files;

namespace Client.Tests.Updates;

public sealed class UpdateRunTests : IDisposable
{
    const string Folder = "/updates/resources/0", Script = "Patch/1.bytes";

    readonly UpdateStage stage = new();

    public void Dispose() => stage.Dispose();

    static string ReadScript() => File.ReadAllText(UpdateStage.Resources + Script);

    [Fact]
    public void A_changed_script_comes_once_and_is_mended()
    {
        var offered = TestFolder.Make();
        Directory.CreateDirectory(Path.Combine(offered, "lua", "login"));
        File.WriteAllText(Path.Combine(offered, "lua", "login", "greeting.lua"), "return 'new'");
        // The service is made for its effect of answering on stage.Web. It gets the private half
        // of the key whose public half the stage hands to the client.
        _ = new UpdateService(stage.Web, offered, UpdateStage.Key.ExportPkcs8PrivateKeyPem());
        File.WriteAllText(UpdateStage.Resources + "left over", "");
        stage.Update();
        // The script has 12 bytes, and 12 / 1024 is 0.0117, shown as 0.01KB. The three bytes of
        // "new" in the other tests come out as 0.00KB.
        stage.Answer("0.01KB", "YES_BTN");
        stage.AwaitEnd(true);
        var script = $"{UpdateStage.Resources}Patch/{NameHash.Of("login/greeting")}.bytes";
        Assert.Equal("return 'new'", File.ReadAllText(script));
        Assert.False(File.Exists(UpdateStage.Resources + "left over"));
        Assert.Equal(GameContext.AppVersion + ".1", GameContext.ResourcePatchVersion);

        // Nothing has changed since, so this run has to end without a question; AwaitEnd fails on
        // an open dialog.
        stage.Update();
        stage.AwaitEnd(true);

        File.WriteAllText(script, "return");
        stage.Update();
        stage.Answer("0.01KB", "YES_BTN");
        stage.AwaitEnd(true);
        Assert.Equal("return 'new'", File.ReadAllText(script));

        // The last run ended before it came to its place.
        var arriving = Directory.CreateDirectory(UpdateStage.Resources + "globbin_temp").FullName;
        // The waiting file is named by the hash of its path, the MD5 of its content in lower-case
        // hex and a trailing .0. All 12 bytes are there already, so the question says 0.00KB
        // instead of 0.01KB and nothing is left to fetch.
        File.Move(script, $"{arriving}/{NameHash.Of($"Patch/{Path.GetFileName(script)}")}-{Convert.ToHexStringLower(MD5.HashData("return 'new'"u8))}.0");
        stage.Update();
        stage.Answer("0.00KB", "YES_BTN");
        stage.AwaitEnd(true);
        Assert.Equal("return 'new'", File.ReadAllText(script));
    }

    [Fact]
    public void It_goes_on_when_the_server_comes_back()
    {
        void Offer() => stage.Offer(Folder, (Script, "new"u8.ToArray()));
        Offer();
        stage.Update();
        // The dialog shows that the list has come, so stopping the server now strikes the download
        // and not the list.
        stage.Until(() => UpdateStage.Asked != null);
        stage.StopServer();
        stage.Answer("0.00KB", "YES_BTN");
        stage.Answer("Continue?", "CONFIRM_BTN");
        stage.Until(() => UpdateStage.Asked != null);
        stage.StartServer();
        // A restarted server is a new WebService without the former offers, so the files must be
        // offered again.
        Offer();
        stage.Answer("Continue?", "CONFIRM_BTN");
        stage.AwaitEnd(true);
        Assert.Equal("new", ReadScript());
    }

    [Fact]
    public void Who_declines_may_begin_again()
    {
        stage.Offer(Folder, (Script, "new"u8.ToArray()));
        stage.Update();
        stage.Answer("0.00KB", "NO_BTN");
        stage.AwaitEnd(false);
        Assert.False(File.Exists(UpdateStage.Resources + Script));
        stage.Update();
        stage.Answer("0.00KB", "YES_BTN");
        stage.AwaitEnd(true);
    }

    /// <summary>Whatever a server answers, nothing of it is taken that the publisher did not sign.</summary>
    [Theory]
    [InlineData("a page")]
    [InlineData("another signature")]
    [InlineData("a way out")]
    [InlineData("elsewhere")]
    [InlineData("another file")]
    public void Bad_answers_are_told(string answer)
    {
        const string list = Folder + "/resources.meta3";
        // The list with the climbing path is signed with the right key, so the path itself has to
        // be refused: from the resource folder it leads to 1.bytes one folder above.
        stage.Offer(Folder, (answer == "a way out" ? "Patch/../../1.bytes" : Script, "new"u8.ToArray()));
        switch (answer)
        {
            case "a page": stage.Web.Get(list, _ => WebAnswer.Page("<html>Closed today</html>")); break;
            case "another signature": stage.Offer(list, Data.Tests.Publisher.List(3, (Script, false, "new"))); break;
            case "elsewhere": stage.Web.Get(list, _ => WebAnswer.Redirect("http://127.0.0.1:1/")); break;
            // Both contents have three bytes, so the size cannot tell them apart; the content
            // itself must be checked against the list.
            case "another file": stage.Offer($"{Folder}/{Script}", "old"u8.ToArray()); break;
        }
        stage.Update();
        // The list is good in this case, so the question about the size comes first; in the others
        // the list itself fails and the first dialog is already the one with Continue?.
        if (answer == "another file")
            stage.Answer("0.00KB", "YES_BTN");
        stage.Until(() => UpdateStage.Asked?.Contains("Continue?") == true);
        Assert.Null(stage.Ended);
        Assert.False(File.Exists(UpdateStage.Resources + Script) || File.Exists(ZPath.PersistentDataPath + "/1.bytes"));
        stage.Offer(Folder, (Script, "new"u8.ToArray()));
        stage.Answer("Continue?", "CONFIRM_BTN");
        stage.Until(() => UpdateStage.Asked != null || stage.Ended != null);
        if (stage.Ended == null)
            stage.Answer("0.00KB", "YES_BTN");
        stage.AwaitEnd(true);
        Assert.Equal("new", ReadScript());
    }

    /// <summary>Signed lists of yesterday are still signed.</summary>
    [Theory]
    [InlineData(Folder, false)]
    [InlineData("/updates/code/0", true)]
    public void An_older_update_does_not_take_the_place_of_a_newer_one(string service, bool isCode)
    {
        var file = isCode ? "Orvex.Script.dll.bytes" : Script;
        stage.Offer(Folder);
        foreach (var (version, content) in (ReadOnlySpan<(int, string)>)[(10, "new"), (9, "old"), (11, "next")])
        {
            stage.Offer(service, version, (file, Encoding.ASCII.GetBytes(content)));
            stage.Update();
            if (content != "old")
                stage.Answer("0.00KB", "YES_BTN");
            stage.AwaitEnd(true);
            Assert.Equal(content == "old" ? "new" : content, File.ReadAllText((isCode ? UpdateStage.Patches : UpdateStage.Resources) + file));
        }
    }

    /// <summary>Patches of the code count only together with their list.</summary>
    [Fact]
    public void The_codes_patches_come_with_the_resources()
    {
        stage.Offer(Folder);
        // Together these are 700,003 bytes, and 700,003 / 1024 is 683.60, so one question covers
        // both files.
        stage.Offer("/updates/code/0", ("Orvex.Script.dll.bytes", new byte[700_000]), ("dhao/Orvex.Script.dhao.bytes", [1, 2, 3]));
        stage.Update();
        stage.Answer($"Version {GameContext.AppVersion}.2 is ready (683.60KB)", "YES_BTN");
        stage.AwaitEnd(true);
        Assert.Equal(GameContext.AppVersion + ".2", GameContext.KodelVersion);
        Assert.Equal(700_000, new FileInfo(UpdateStage.Patches + "Orvex.Script.dll.bytes").Length);

        // A program that does not suit them any more.
        stage.Web.Get("/updates/program/0", _ => WebAnswer.Json(new System.Text.Json.Nodes.JsonObject { ["version"] = "9.0.0.0", ["force"] = true, ["store"] = "ftp://example.com" }));
        stage.Update();
        stage.Answer("Version 9.0.0.0", "YES_BTN");
        stage.AwaitEnd(false);
        Assert.False(EngineHost.QuitRequested);
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, true)]
    public void Scripts_can_ask_whether_there_is_something_new(bool isOffered, bool expected)
    {
        stage.Offer(Folder, (Script, "new"u8.ToArray()));
        // Taking the update first leaves nothing new for FetchUpdate to find.
        if (!isOffered)
        {
            stage.Update();
            stage.Answer("0.00KB", "YES_BTN");
            stage.AwaitEnd(true);
        }
        UpdateArgs? found = null;
        stage.Plugin.OnUpdateFetched += (_, e) => found = e;
        stage.Plugin.FetchUpdate();
        stage.Until(() => found != null);
        Assert.Equal(new UpdateArgs(true, expected, null, expected), found);
        stage.StopServer();
        // Must be emptied before the next fetch, or Until would return at once with the earlier
        // answer.
        found = null;
        stage.Plugin.FetchUpdate();
        stage.Until(() => found != null);
        Assert.False(found!.Value.IsSuccess);
    }
}
