/*
 * Checks single behaviour tasks against their expected results, variables and movements. The
 * constructor sets up a stage with a player and a fox, and a Mind wraps the task under test and
 * ticks it for one of them. Short tasks are judged after one tick and moving ones over many
 * frames. The last test needs neither tree nor tick: it checks that Mind.Read rejects wrong text
 * and names the culprit.
 */
using System.Text.Json;
using Orvex.ZGame;
using VeltEngine;
using Zproto;

namespace Play.Tests.Ai;

[Collection(nameof(RunningGame))]
public sealed class TaskTests : IDisposable
{
    const int Fox = 2;

    readonly Stage stage = new Stage().Player().Monster(Fox);

    public TaskTests()
    {
        // The server moves all others.
        stage.Others[0].SourceType = EEntitySourceType.EntitySourceClient;
        // The player's model has to be there before a test begins; xUnit creates the class, and so
        // a new stage, for each case.
        stage.Until(() => stage.Me.Model!.Loaded);
    }

    public void Dispose() => stage.Dispose();

    /// <summary>The fox stands 3 m before the player. Results are those of the first tick; null for one that goes on.</summary>
    [Theory]
    [InlineData("""{ "is": "IntOperator", "Value1": 7, "OperatorType": 3, "Value2": -2, "StoreResult": "$i" }""", true, "i", -3)]
    [InlineData("""{ "is": "IntOperator", "Value1": 7, "OperatorType": 3, "Value2": 0, "StoreResult": "$i" }""", true, "i", 0)]
    [InlineData("""{ "is": "IntOperator", "Value1": -2147483648, "OperatorType": 3, "Value2": -1, "StoreResult": "$i" }""", true, "i", int.MinValue)]
    [InlineData("""{ "is": "FloatOperator", "Value1": 7, "OperatorType": 1, "Value2": 2.5, "StoreResult": "$f" }""", true, "f", 4.5f)]
    [InlineData("""{ "is": "IntComparison", "value1": 2, "comparison": 4, "value2": 2 }""", true)]
    [InlineData("""{ "is": "IntComparison", "value1": 2, "comparison": 6, "value2": 2 }""", false)]
    [InlineData("""{ "is": "Int64Comparison", "value1": 9007199254740993, "comparison": 2, "value2": 9007199254740992 }""", true)]
    [InlineData("""{ "is": "FloatComparison", "value1": 1, "comparison": 0, "value2": 1.0000005 }""", true)]
    [InlineData("""{ "is": "FloatComparison", "value1": 1, "comparison": 5, "value2": 1.0000005 }""", false)]
    [InlineData("""{ "is": "StringComparison", "value1": "a", "value2": "b" }""", false)]
    [InlineData("""{ "is": "Probability", "prob": 99 }""", true)]
    [InlineData("""{ "is": "Probability", "prob": 0 }""", false)]
    [InlineData("""{ "is": "CheckDistance", "UseEntity": true, "CompareSignal": "Lessthan", "Distance": -3.1 }""", true)]
    [InlineData("""{ "is": "CheckDistance", "UseEntity": true, "CompareSignal": "Lessthan", "Distance": 2.9 }""", false)]
    [InlineData("""{ "is": "PlayerInRange", "Range": 2.9 }""", false)]
    [InlineData("""{ "is": "CheckPlayerNearby", "Distance": 3.1 }""", true)]
    [InlineData("""{ "is": "CheckEntityState", "TargetUuid": 5, "State": "ActorStateDead" }""", true)]
    [InlineData("""{ "is": "CheckHasBuff", "BuffId": 11, "HasBuff": "$b" }""", true, "b", false)]
    [InlineData("""{ "is": "JudgeTimeStage", "currentStage": [1, 2] }""", false)]
    [InlineData("""{ "is": "GetEntityPos", "UUid": 5, "Position": "$v" }""", false)]
    [InlineData("""{ "is": "FindSkillTarget", "TargetUuid": "$l" }""", false)]
    [InlineData("""{ "is": "Wait", "Duration": -1 }""", null)]
    [InlineData("""{ "is": "WaitTime", "MinDuration": -1 }""", null)]
    [InlineData("""{ "is": "HasEvent", "EventId": 3 }""", false)]
    [InlineData("""{ "is": "MoveToPos", "TargetPos": [0.05, 1005, 3.05] }""", true)]
    [InlineData("""{ "is": "RunAway", "TargetUuid": 5 }""", true)]
    [InlineData("""{ "is": "TurnToTarget", "TargetUuid": 5 }""", null)]
    [InlineData("""{ "is": "Inverter", "children": [{ "is": "HasEvent" }] }""", true)]
    [InlineData("""{ "is": "ReturnFailure", "children": [{ "is": "Wait", "Duration": 0 }] }""", false)]
    [InlineData("""{ "is": "RandomSelector" }""", false)]
    [InlineData("""{ "is": "RandomSelector", "children": [{ "is": "HasEvent" }] }""", null)]
    [InlineData("""{ "is": "UntilFailure", "children": [{ "is": "Wait", "Duration": 0 }] }""", false)]
    [InlineData("""{ "is": "UntilSuccess", "ExecMax": -1, "children": [{ "is": "HasEvent" }] }""", null)]
    public void A_task_answers(string task, bool? result, string? variable = null, object? value = null)
    {
        // Some rows hold edge cases. Operator 3 divides towards zero, so 7 by -2 is -3; dividing
        // by 0 stores 0, and the least int by -1 stays as it is. A distance of -3.1 counts as 3.1,
        // so the fox at 3 is nearer. The MoveToPos target is about 0.07 away on the ground and is
        // reached at once, although it lies far above. GetEntityPos fails for uuid 5, while
        // CheckEntityState takes it for dead and RunAway has nothing left to do.
        using var mind = new Mind(stage.Others[0], task);
        Assert.Equal(result, mind.Tick().Result);
        // The type of the expected value picks the type under which the variable is read: int,
        // float, or else bool.
        if (variable != null)
            Assert.Equal(value, value switch { int => mind.Value<int>(variable), float => mind.Value<float>(variable), _ => mind.Value<bool>(variable) });
    }

    /// <summary>
    /// ExecMax 2 gives three runs, one a tick: i is 1, 2 and 3, and the result is null until the
    /// third. The inverter makes each run fail, which must not stop the repeater. IntOperator adds
    /// when no OperatorType is given.
    /// </summary>
    [Fact]
    public void A_repeater_runs_once_more_than_it_is_told_to()
    {
        using var mind = new Mind(stage.Me, """
            { "is": "Repeater", "ExecMax": 2, "children": [{ "is": "Inverter", "children": [{ "is": "IntOperator", "Value1": "$i", "Value2": 1, "StoreResult": "$i" }] }] }
            """);
        for (var run = 1; run <= 3; run++)
            Assert.Equal((run == 3 ? true : null, run), (mind.Tick().Result, mind.Value<int>("i")));
    }

    [Fact]
    public void What_is_called_holds_for_one_tick()
    {
        using var mind = new Mind(stage.Me, """{ "is": "UntilSuccess", "ExecMax": -1, "children": [{ "is": "HasEvent", "EventId": 3 }] }""");
        // An event with another number must not satisfy the task.
        mind.Blackboard.SendEvent(4);
        Assert.Null(mind.Tick().Result);
        mind.Blackboard.SendEvent(3);
        Assert.True(mind.Tick().Result);
        // The event was used up in the tick that saw it, so it cannot trigger a second time.
        Assert.False(mind.Blackboard.HasEvent(3));
    }

    /// <summary>The fox gets there at all frame rates, looks where it goes, and rests then.</summary>
    [Theory]
    [InlineData("""{ "is": "MoveToPos", "BackSpeed": 2, "TargetPos": [4, 0, 3] }""", 4, 3, 2)]
    [InlineData("""{ "is": "RunAway", "RunAwaySpeed": 2, "RunAwayRange": 5, "RunAwayTime": 9, "Orign": [0, 0, 3] }""", 0, 5, 1)]
    [InlineData("""{ "is": "RunToTarget", "TargetUuid": "$l", "Distance": 1 }""", 0, 1.5f, 0.3f)]
    public void It_moves_its_host(string task, float x, float z, float seconds)
    {
        var fox = stage.Others[0];
        // The quotes are replaced along with the name, so the player's uuid stands in the JSON as
        // a number and not as a variable.
        using var mind = new Mind(fox, task.Replace("\"$l\"", $"{stage.Me.Uuid}"));
        stage.Frames(2);
        var begin = Time.Now;
        // Ticks the tree once per check with the stage's frame time, until it has succeeded or
        // failed.
        stage.Until(() => mind.Tick(Time.DeltaTime).Result != null);
        Assert.True(mind.Result);
        // The fox's own height is used for the target, so the comparison covers x and z alone.
        Assert.InRange((fox.GetLocalAttrVirtualPos() - new Vector3(x, fox.GetLocalAttrVirtualPos().Y, z)).Length, 0, 0.2f);
        // Four metres at speed 2 take 2 seconds, and from z 3 to z 5 at that speed takes 1. A
        // fifth less or three tenths more is allowed for starting, turning and frame steps.
        Assert.InRange(Time.Now - begin, seconds * 0.8f, seconds * 1.3f);
        // A finished task has to hand back control of the movement and leave the fox in an idle
        // animation.
        Assert.False(fox.MoveModuleComp!.IsInCtrl);
        Assert.Contains("Idle", $"{fox.GetAttrAnimBase()!.states[0]}");
    }

    /// <summary>
    /// Covers an unknown task, an unknown field, a variable of the wrong type, a word in place of a
    /// number, and children under a task that takes none. The variable i is declared as int, so
    /// '$i' is refused for its type and not because it is missing.
    /// </summary>
    [Theory]
    [InlineData("""{ "is": "Dance" }""", "'Dance'")]
    [InlineData("""{ "is": "Wait", "Length": 1 }""", "'Length'")]
    [InlineData("""{ "is": "Wait", "Duration": "$i" }""", "'i'")]
    [InlineData("""{ "is": "Wait", "Duration": "long" }""", "'Duration'")]
    [InlineData("""{ "is": "Wait", "children": [] }""", "children")]
    public void What_a_text_names_has_to_exist(string task, string named) =>
        Assert.Contains(named, Assert.Throws<JsonException>(() => Mind.Read($$"""{ "variables": { "i": "int" }, "root": {{task}} }""")).Message);
}
