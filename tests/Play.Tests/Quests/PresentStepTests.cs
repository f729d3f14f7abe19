/*
 * Takes a single quest step through its life without a running scene, and asks it each time which
 * commands would rebuild its effects. A step that has been entered answers with the guide's
 * creation, one that is completed and left with nothing.
 */
using DAraz.Pool;
using Weftwright.Logic;

namespace Play.Tests.Quests;

/// <summary>What is left of a quest's steps in a scene that is entered anew.</summary>
[Collection(nameof(RunningGame))]
public sealed class PresentStepTests
{
    [Fact]
    public void Who_was_brought_is_there_until_the_step_ends()
    {
        const int elsewhere = 9, guide = 7;
        var step = new EPFlowNodeTaskStep
        {
            stepRes = new()
            {
                stepId = 9001,
                stepStartActions = [new EPFlowActionClientCreateNpc { res = new() { targetSceneId = elsewhere, npcUidList = [guide] } }],
                stepCompleteActions = [new EPFlowActionClientRemoveNpc { res = new() { targetSceneId = elsewhere, npcUidList = [guide] } }],
            },
        };
        step.OnEnter();
        Assert.Equal([typeof(CreateQuestEntCommand)], Left(step));
        step.OnCompleted();
        step.OnLeave();
        Assert.Empty(Left(step));
    }

    static Type[] Left(EPFlowNodeTaskStep step)
    {
        // The context comes from a shared pool, so the types are copied into an array before it
        // goes back.
        var context = ZObjectPool<EPFlowRevertContext>.Shared.Rent();
        step.CollectStepRevertInfo(context);
        Type[] left = [.. context.RevertCmds!.Select(command => command.GetType())];
        context.Recycle();
        return left;
    }
}
