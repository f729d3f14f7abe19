using Orvex;
using Orvex.ZGame;
using static Play.Tests.Scripts;

namespace Play.Tests.Screens;

[Collection(nameof(RunningGame))]
public sealed class NextPlayerTests : IDisposable
{
    const int Elder = 2, Notes = 2;

    readonly LocalWorld world = new();

    static int Lines => Eval<int>("return Z.UIMgr.open.chat and Z.UIMgr.open.chat.rows and #Z.UIMgr.open.chat.rows.items or 0");

    public void Dispose() => world.Dispose();

    [Fact]
    public void Who_signs_in_next_finds_nothing_of_the_last_one()
    {
        SignIn("maya");
        world.Until(() => QuestMgr.Instance.GetNpcQuestTalkState(Elder) == ENpcQuestTalkState.Have);
        OpenChat();
        Run("local chat = Z.UIMgr.open.chat chat.ui.input_text.text = 'hello' chat:Send()");
        world.Until(() => Lines == Notes + 1);
        world.SignOut();
        Assert.Equal((ENpcQuestTalkState.None, ""), (QuestMgr.Instance.GetNpcQuestTalkState(Elder), QuestMgr.Instance.GetNpcQuestIconByNpcId(Elder)));
        SignIn("tom");
        new Walker(world).Pass(1.5f);
        OpenChat();
        Assert.Equal(Notes, Lines);
    }

    void OpenChat()
    {
        Run("Z.UIMgr:Open('chat')");
        world.Until(() => Lines > 0);
    }

    void SignIn(string name)
    {
        var player = world.SignIn(name);
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
    }
}
