/*
 * Follows a bug report from what it gathers to what the server stores: the log of recent errors,
 * the listing of blocked input, the sending itself and the pause between two reports. The first
 * two tests work on objects of their own, the others on static state of the game.
 */
extern alias server;

using System.Text;
using System.Text.Json;
using Orvex.BugReport;
using Orvex.ZGame;
using VeltEngine;

namespace Play.Tests.Photos;

/// <summary>What somebody reports arrives at the server.</summary>
[Collection(nameof(RunningGame))]
public sealed class ReportTests(RunningGame game)
{
    [Fact]
    public void Only_the_latest_errors_are_kept_that_no_expression_filters()
    {
        var log = new ErrorLog(3);
        // Null and the unfinished expression must not spoil the rest. The last one makes a
        // backtracking matcher try a vast number of splits on forty letters before the exclamation
        // mark, and that message has to be kept.
        log.Filter(["^known", null, "(", "(a+)+$"]);
        foreach (var message in (string[])["known trouble", "first", "second", "third", new string('a', 40) + "!"])
            log.Add(LogKind.Error, message, "");
        log.Add(LogKind.Warning, "a warning", "");
        log.Add(LogKind.Exception, "last", "");
        var kept = new List<string>();
        // At most five characters are compared; Min keeps the shorter "last" from running past its
        // end.
        log.Read(entry => kept.Add(entry.condition[..Math.Min(5, entry.condition.Length)]));
        Assert.Equal(["third", "aaaaa", "last"], kept);
    }

    [Fact]
    public void It_names_what_is_blocked_and_who_blocks_it()
    {
        var data = new ZIgnoreData(2);
        // Mask, source and count: this one becomes "move: scene=2".
        data.AddIgnore(0, 1, 2);
        data.AddIgnore(1, 1, 1);
        data.AddIgnore(1, 0, 1);
        var (byMask, bySource) = (new StringBuilder(), new StringBuilder());
        BugReport.AppendIgnored(byMask, data, ["move", "jump"], ["talk", "scene"]);
        BugReport.Function2(bySource, data, ["move", "jump"], ["talk", "scene"]);
        // Sources appear by index and not in the order they were added, so talk precedes scene.
        Assert.Equal("Flag: [0,1]\nData:\n  move: scene=2\n  jump: talk=1 scene=1\n\n", byMask.ToString());
        Assert.Equal("Data:\n  talk: jump,1\n  scene: move,2 jump,1\n", bySource.ToString());
    }

    [Theory]
    [InlineData("/report", true)]
    [InlineData("/nowhere", false)]
    [InlineData(null, false)]
    public void A_report_arrives_or_its_writer_hears_why_not(string? path, bool arrives)
    {
        var folder = Directory.CreateTempSubdirectory();
        using var server = new server::VexorServer.LocalServer(new() { Kept = new(folder.FullName) });
        BugReport.Init(path == null ? "http://example.com/report" : server.Web.Address + path, 2000);
        DAraz.ZDebug.LogError("something broke");
        var form = BugReport.GetDefaultForm();
        (form.description, form.screenShot) = ("No hat – ever", new Texture2D(3, 2, TextureFormat.RGBA32));
        (bool HasAnswer, string? Problem) answer = default;
        // A null problem means success, so a flag of its own tells that apart from no answer yet.
        BugReport.Submit(form, problem => answer = (true, problem));
        game.Until(() =>
        {
            // The server runs only when stepped, so without this the report would wait in vain.
            server.Step();
            return answer.HasAnswer;
        });
        Assert.Equal(arrives, answer.Problem == null);
        if (arrives)
        {
            var kept = Assert.Single(Directory.GetDirectories(folder.FullName + "/reports"));
            // The description arrives as the title, and its dash shows that text beyond ASCII
            // survives.
            Assert.Equal("No hat – ever", JsonDocument.Parse(File.ReadAllBytes(kept + "/report.json")).RootElement.GetProperty("title").GetString());
            Assert.Contains("something broke", File.ReadAllText(kept + "/log.dat", Encoding.UTF8));
            // A PNG file begins with this byte.
            Assert.Equal(0x89, File.ReadAllBytes(kept + "/img.png")[0]);
        }
        folder.Delete(true);
    }

    [Fact]
    public void Players_pause_between_two_reports_and_testers_do_not()
    {
        var manager = BugReportManager.Instance!;
        var before = manager.NextSendTime;
        manager.UpdateSendCD();
        Assert.False(manager.CheckSendCD());
        Orvex.Core.GameContext.IsOfficalVersion = false;
        // The pause is still running; only the kind of version has changed.
        Assert.True(manager.CheckSendCD());
        Orvex.Core.GameContext.IsOfficalVersion = true;
        // Manager and version flag outlive the test, so both are set for those that follow.
        manager.NextSendTime = before;
    }
}
