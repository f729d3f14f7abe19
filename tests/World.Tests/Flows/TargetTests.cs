/*
 * Checks evaluators of the target family: the goal array they give out, when they count as met,
 * and the monsters they mark. The first test goes through the kinds by reflection, fills their
 * records with numbers that tell the position of each field, and compares the resulting text with
 * the table of goals. The others follow OnEnter, OnUpdateFinish and OnLeave on single targets.
 */
using System.Globalization;
using Orvex.ZGame;
using Weftwright.Logic;

namespace World.Tests.Flows;

public sealed class TargetTests
{
    /// <summary>
    /// What each kind adds after the three common entries. A kind that is missing here is expected
    /// to add nothing, so a new kind with goals of its own needs a line.
    /// </summary>
    static readonly Dictionary<string, string> goals = new()
    {
        ["AutoCutscene"] = "1 2 4 True", ["AutoFlow"] = "1 2 4 True", ["ClientAutoCutscene"] = "1 2 4 True", ["AutoOpenUi"] = "1", ["Bartending"] = "1",
        ["ClientCreateNpc"] = "1 2", ["ClientCreateZone"] = "1 2", ["ClientRemoveNpc"] = "1 2", ["ClientRemoveZone"] = "1 2", ["ClientEpisodeStart"] = "1", ["ClientEpisodeEnd"] = "1",
        ["ClientShowItem"] = "1 2 1 2 1 2", ["ClientSubmitItem"] = "1 2 1 2 1 2", ["DoExpression"] = "1 2 3", ["EntityPhoto"] = "1 2 3", ["FinishOperate"] = "1 2", ["InMapArea"] = "1",
        ["NpcFlow"] = "1 2", ["Time"] = "1 True 3 4", ["UnionFreight"] = "1",
    };

    /// <summary>Members of records hold their place, from 1 on.</summary>
    [Fact]
    public void Goals_name_what_scripts_read_and_keep_their_length_without_records()
    {
        var language = CultureInfo.CurrentCulture;
        // With this culture a number formatted for the user would read −2 with another sign, and
        // the comparison with "-2" would fail. The old culture is put back in the finally block.
        CultureInfo.CurrentCulture = new CultureInfo("sv") { NumberFormat = { NegativeSign = "−" } };
        try
        {
            foreach (var kind in FlowKinds.All(typeof(IEPFlowEvaluator)).Where(kind => kind.IsAssignableTo(typeof(EPFlowEvaluatorTarget))))
            {
                // EPFlowEvaluatorTargetKillMonster is looked up as KillMonster; the second prefix
                // is cut only where it is present.
                var name = kind.Name["EPFlowEvaluator".Length..] is var rest && rest.StartsWith("Target") ? rest["Target".Length..] : rest;
                var (empty, target) = ((EPFlowEvaluatorTarget)Activator.CreateInstance(kind)!, (EPFlowEvaluatorTarget)Activator.CreateInstance(kind)!);
                target.targetRes = new() { targetType = Zproto.ETargetType.TargetTime, count = -2, sceneId = 3 };
                // Inherited fields are passed over, which keeps the targetRes set above.
                foreach (var field in kind.GetFields().Where(f => f.DeclaringType == kind && f.Name != nameof(target.targetRes)))
                    field.SetValue(target, Number(field.FieldType));
                var own = goals.GetValueOrDefault(name, "");
                Assert.Equal((name, $"106 -2 3 {own}".TrimEnd()), (name, string.Join(' ', target.GetGoalArray())));
                // The two item kinds write two entries for each list element. Filled with two
                // elements they have 3 + 6 = 9 entries, and without a list 5 remain; the other
                // kinds keep their full length.
                var length = name is "ClientShowItem" or "ClientSubmitItem" ? 5 : target.GetGoalArray().Length;
                Assert.Equal((name, length), (name, empty.GetGoalArray().Length));
                Assert.All(empty.GetGoalArray(), text => Assert.True(text is "0" or "False"));
            }
        }
        finally
        {
            CultureInfo.CurrentCulture = language;
        }
    }

    static object Number(Type type)
    {
        var record = Activator.CreateInstance(type)!;
        var i = 0;
        foreach (var field in type.GetFields())
        {
            // Counts fields that get no number as well, so a value always tells the place of its
            // field: an int in fourth place holds 4 whatever precedes it.
            i++;
            // A list of TargetObjIdCount gets two elements, each numbered afresh from 1, which is
            // where the repeated "1 2" in the table comes from. A field of a type not named here
            // is set to null.
            field.SetValue(record, field.FieldType == typeof(int) ? i : field.FieldType == typeof(bool) ? true : field.FieldType.IsEnum ? Enum.ToObject(field.FieldType, i)
                : field.FieldType == typeof(List<TargetObjIdCount>) ? new List<TargetObjIdCount> { (TargetObjIdCount)Number(typeof(TargetObjIdCount)), (TargetObjIdCount)Number(typeof(TargetObjIdCount)) }
                : field.FieldType == typeof(List<TargetEntity>) ? new List<TargetEntity> { (TargetEntity)Number(typeof(TargetEntity)) } : null);
        }
        return record;
    }

    [Fact]
    public void A_target_is_met_only_for_the_step_that_it_was_entered_for()
    {
        var target = new EPFlowEvaluatorTarget();
        target.OnEnter();
        Assert.False(target.Execute());
        // Entering alone is not enough; the finished update is what makes the target met, and
        // leaving takes that back.
        target.OnUpdateFinish();
        Assert.True(target.Execute());
        target.OnLeave();
        Assert.False(target.Execute());
    }

    [Fact]
    public void Steps_tell_which_monsters_they_are_after()
    {
        var marks = QuestMgr.Instance.GetComponent<QuestMonsterHudMarkComp>()!;
        marks.OnTrackedQuestChanged(12);
        EPFlowEvaluatorTarget kind = new EPFlowEvaluatorTargetKillMonster { killRes = new() { monsterIDList = [101] } },
            tag = new EPFlowEvaluatorTargetKillMonsterNum { killMonsterNumRes = new() { monsterTagList = [5] } };
        foreach (var target in new[] { kind, tag })
        {
            // The step has to be known before OnEnter, which is where the marks are set. Step
            // 12003 is expected to show while quest 12 is tracked.
            target.SetStepId(12003);
            target.OnEnter();
        }
        // The first argument is a monster id and the second a tag. The swapped pair (5, 101) shows
        // that the two are not mixed up.
        Assert.Equal((true, true, false), (marks.IsTarget(101, 0), marks.IsTarget(0, 5), marks.IsTarget(5, 101)));
        kind.OnLeave();
        Assert.Equal((false, true), (marks.IsTarget(101, 0), marks.IsTarget(0, 5)));
        tag.OnLeave();
        Assert.False(marks.IsTarget(0, 5));
    }
}
