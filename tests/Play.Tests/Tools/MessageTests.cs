/*
 * Checks the list in which developers follow the calls that scripts send and the replies they get.
 * Messages enter through a real call on a stage or directly through MessageInspectBridge, wait as
 * pending, and reach the list only when TakePending is called. The constructor waits until the
 * inspector shows "Say", because the tests rely on that method being recorded. Dispose detaches
 * the inspector again.
 */
using System.Text.Json;
using Orvex;
using Orvex.Development;

namespace Play.Tests.Tools;

/// <summary>Developers see what scripts send and get.</summary>
[Collection(nameof(RunningGame))]
public sealed class MessageTests : IDisposable
{
    const ulong PlayerLife = 78137500;
    const uint Say = 2;

    readonly RunningGame game;
    readonly ProtocolInspectShare inspector = new(16);

    public MessageTests(RunningGame game)
    {
        this.game = game;
        game.Until(() => inspector.IsShown("Say"));
    }

    public void Dispose() => ProtocolInspectShare.Detach();

    [Fact]
    public void Calls_of_scripts_and_their_replies_are_listed_without_secrets()
    {
        using var stage = new Stage(withServer: true).Player();
        Scripts.Run("coroutine.wrap(function() require('play.speaking').Say('a \"word\"') end)()");
        stage.Until(() =>
        {
            // Without this the list would stay empty, however many calls were made.
            inspector.TakePending();
            // One for the call and one for its reply, told apart below as first and last.
            return inspector.Messages.Count(message => message.MethodName == "Say") == 2;
        });
        var (sent, reply) = (inspector.Messages.First(m => m.MethodName == "Say"), inspector.Messages.Last(m => m.MethodName == "Say"));
        Assert.Equal((MessageTypeInspect.Send, MessageTypeInspect.Receive, true), (sent.MsgType, reply.MsgType, sent.IsLua));
        Assert.Equal("a \"word\"", JsonDocument.Parse(sent.MessageContent).RootElement.GetProperty("Text").GetString());

        inspector.Select(sent);
        inspector.Save();
        // The quotes keep their backslashes in the detail, so the text shown is still JSON.
        Assert.Contains("\\\"word\\\"", inspector.Detail);
        var saved = JsonDocument.Parse(File.ReadAllBytes(inspector.SavedFile)).RootElement;
        // Compares names and order, so a renamed, moved or added member of the saved form fails
        // here.
        Assert.Equal(["MsgType", "Time", "Uuid", "MethodId", "IsLua", "MethodName", "MessageTitle", "MessageContent"], saved[0].EnumerateObject().Select(member => member.Name));
        // Only the owner may read and write the file; Windows has no such modes to ask for.
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(inspector.SavedFile));
        File.Delete(inspector.SavedFile);
    }

    /// <summary>
    /// Null means that the content tells nothing. A code of 0 is a success whichever way the name
    /// is written, and a code that is no number is passed over, so "ret" decides in the last case.
    /// </summary>
    [Theory]
    [InlineData("no JSON", null)]
    [InlineData("""{"ErrCode":0}""", true)]
    [InlineData("""{"errCode":5}""", false)]
    [InlineData("""{"success":true}""", false)]
    [InlineData("""{"code":"five","ret":0}""", true)]
    public void A_reply_tells_whether_the_call_went_well(string content, bool? isValid)
    {
        MessageInspectBridge.HandleReceiveMessage(PlayerLife, Say, content, true);
        inspector.TakePending();
        Assert.Equal(isValid, inspector.Messages[^1].IsValid);
    }

    [Fact]
    public void Only_chosen_methods_are_recorded_and_the_choice_stays()
    {
        inspector.Show("Say", false);
        MessageInspectBridge.HandleSendMessage(PlayerLife, Say, """{"Text":"hidden"}""", true);
        inspector.Show("Say", true);
        inspector.IsPaused = true;
        MessageInspectBridge.HandleSendMessage(PlayerLife, Say, """{"Text":"paused"}""", true);
        inspector.IsPaused = false;
        MessageInspectBridge.HandleSendMessage(PlayerLife, 99, """{"Text":"unknown"}""", true);
        MessageInspectBridge.HandleSendMessage(PlayerLife, Say, """{"Text":"seen","Inner":[{"Ticket":"secret"}]}""", true);
        inspector.TakePending();
        // Of four calls only the last is left: one came while its method was switched off, one
        // during the pause, and 99 is no known method. The ticket is cut out even inside a list,
        // which leaves an empty object.
        Assert.Equal("""{"Text":"seen","Inner":[{}]}""", Assert.Single(inspector.Messages).MessageContent);

        inspector.Show("Say", false);
        var next = new ProtocolInspectShare(16);
        // Waits for a method that was not switched off. Otherwise the next check could pass merely
        // because nothing was loaded yet.
        game.Until(() => next.IsShown("GetOn"));
        Assert.False(next.IsShown("Say"));
        // The choice outlives the inspector, so leaving it off would keep the constructor of later
        // tests waiting for "Say".
        next.Show("Say", true);
    }
}
