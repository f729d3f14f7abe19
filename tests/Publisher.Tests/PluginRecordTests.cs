/*
 * Checks three small pieces that carry results to scripts: the reason of a failed group call, the
 * end of a download and the passing on of deep links. The first two use fresh objects, while
 * ZDeepLinkUtil is static, so its test takes its handler out and clears the flag before it ends.
 */
using Halvor.Plugins.DownloadResources;
using Halvor.Plugins.Halcyra.Group;
using Orvex;
using Orvex.SDK;

namespace Publisher.Tests;

public sealed class PluginRecordTests
{
    /// <summary>
    /// Code 0 ignores the message and keeps the given 3. On failure the first retCode counts, in
    /// upper or lower case, nested or written as text, so "7" wins over the later 8; without a
    /// readable number 3 stays.
    /// </summary>
    [Theory]
    [InlineData(0, """{ "retCode": 7 }""", 3)]
    [InlineData(5, """{ "a": [{ "RETCODE": "7" }], "retCode": 8 }""", 7)]
    [InlineData(5, """{ "retCode": "none" }""", 3)]
    [InlineData(5, "not today", 3)]
    [InlineData(5, null, 3)]
    public void A_failed_group_call_tells_the_chat_programs_own_reason(int code, string? message, int expected) =>
        Assert.Equal(expected, new GroupEventArgs(0, code, "", 3, message, "", 0, "", "", "", null).Ret);

    [Fact]
    public void A_download_ends_with_the_status_that_its_listeners_leave_it()
    {
        var task = new ResourceDownloadTask("land");
        var ends = new List<ResourceDownloadCompletedArgs>();
        task.OnCompleted += (_, e) => ends.Add(e);
        task.Pause();
        task.Resume();
        Assert.Empty(ends);
        // This listener changes the status while it is being told of the previous change, so the
        // completion must report Done, not Downloading.
        task.OnSatatusChanged += (_, e) =>
        {
            if (e.Status == ResourceDownloadTaskStatus.Downloading)
                task.SetStatus(ResourceDownloadTaskStatus.Done, 2);
        };
        task.Resume();
        Assert.All(ends, end => Assert.True(end.IsCompleted));
        Assert.NotEmpty(ends);
        // Dividing by the zero would give infinity; progress stays 0 instead.
        task.SetProgress(5, 0);
        Assert.Equal(0, task.Progress);
    }

    [Fact]
    public void Only_marked_links_reach_scripts_until_they_take_care_of_them()
    {
        var links = new List<string>();
        Action<string> handler = links.Add;
        ZDeepLinkUtil.RigistTokenLink(handler);
        ZDeepLinkUtil.DealDeepLink("vexor://open?gamedata=OTHER");
        Assert.False(ZDeepLinkUtil.NeedDealTokenLink);
        ZDeepLinkUtil.DealDeepLink("vexor://open?gamedata=JUMPOPEx1");
        ZDeepLinkUtil.UnRigistTokenLink(handler);
        ZDeepLinkUtil.DealDeepLink("vexor://open?gamedata=JUMPOPEx2");
        Assert.Equal(["vexor://open?gamedata=JUMPOPEx1"], links);
        Assert.True(ZDeepLinkUtil.NeedDealTokenLink);
        ZDeepLinkUtil.MarkTokenLinkDealFalg();
        Assert.False(ZDeepLinkUtil.NeedDealTokenLink);
    }
}
