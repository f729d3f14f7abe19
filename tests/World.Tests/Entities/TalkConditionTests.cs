/*
 * Checks the answer of HasDialogCondition for an NPC against the two things that the cases vary
 * besides his id: his state and the task that QuestMgr holds for him.
 */
using Halvor.Table;
using Orvex.ZGame;
using Zproto;

namespace World.Tests;

public sealed class TalkConditionTests : IDisposable
{
    /// <summary>
    /// With no task, Talks has something to say in state 2 but not in state 3, and Silent has
    /// nothing. ChangedNone quiets even Talks.
    /// </summary>
    const int Silent = 5, Talks = 7;

    readonly Scene scene = new();

    public void Dispose() => scene.Dispose();

    /// <summary>A task comes before what somebody says as he stands.</summary>
    [Theory]
    [InlineData(Silent, 2, ENpcQuestTalkState.None, false)]
    [InlineData(Silent, 2, ENpcQuestTalkState.Have, true)]
    [InlineData(Talks, 2, ENpcQuestTalkState.None, true)]
    [InlineData(Talks, 3, ENpcQuestTalkState.None, false)]
    [InlineData(Talks, 2, ENpcQuestTalkState.ChangedNone, false)]
    public void People_are_known_to_have_something_to_say(int id, int state, ENpcQuestTalkState task, bool isMet)
    {
        var npc = Scene.Add<NpcEnt>(EEntityType.EntNpc, 1, id, (EAttrType.AttrState, 0));
        npc.PureComponents.Get<AttrObjStateComponent>().State = state;
        QuestMgr.Instance.SetNpcQuestTalkState(id, task);
        var row = new WritableInt32Array();
        row.Add((int)EGlobalConditionType.GlobalConditionTypeHasDialog);
        Assert.Equal(isMet, new HasDialogCondition().Check(row, npc.Uuid, 0));
        // QuestMgr is one shared instance, so the task is set back before the next case uses the
        // same id.
        QuestMgr.Instance.SetNpcQuestTalkState(id, ENpcQuestTalkState.None);
    }
}
