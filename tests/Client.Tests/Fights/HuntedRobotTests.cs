/*
 * Checks which name the boss bar shows for the one a boss hunts. The constructor reads a one-row
 * bot table from made-up text, and the test puts a robot of that row into the entity manager and
 * names it in the boss's hate attributes. After a few frames the label must hold the name from the
 * row, and later the plain name attribute. Dispose takes the view and the rows away again.
 */
using System.Reflection;
using Data.Tests;
using Halvor;
using Halvor.Table;
using Orvex.ZGame;
using Orvex.ZUi;
using VeltEngine;
using ZResource;
using Zproto;

namespace Client.Tests;

[Collection(nameof(RunningGame))]
public sealed class HuntedRobotTests : IDisposable
{
    const int Golem = 5, Bot = 7;

    // More than 32 bits, and the one that robots have.
    const long Robot = 3L << 32 | 1 << 10;

    readonly Scenode view = new("boss", typeof(RectTransform));

    public HuntedRobotTests()
    {
        // Kept before TableFiles and put back after InitTable, so that the made-up source serves
        // this one table only.
        var (source, scripts, season, texts) = (TableEnvironment.Source, TableEnvironment.Scripts, TableEnvironment.SeasonId, MLStringPoolBridge.GetMlString);
        new TableFiles().Add("BotAITable", $$"""[{ "Id": {{Bot}}, "Name": "MonsterStoneGolem", "ModelID": 1 }]""");
        ZAllTable.InitTable<int, BotAITableBase>();
        (TableEnvironment.Source, TableEnvironment.Scripts, TableEnvironment.SeasonId, MLStringPoolBridge.GetMlString) = (source, scripts, season, texts);
    }

    public void Dispose()
    {
        VeltObject.DestroyImmediate(view);
        BotAITableBase.Rows.Clear();
    }

    [Fact]
    public void The_tables_name_the_robot_that_a_boss_hunts()
    {
        using var stage = new Stage().Player().Monster(Golem);
        var robot = ZEntityCreator.CreateEntity(ZEntity.CharIdToUuid(Robot), EEntityType.EntChar, baseId: Bot)!;
        Assert.True(ZEntityMgr.Instance.AddEntity(robot));
        var (boss, bar, name) = (stage.Others[0], view.AddComponent<ZUIBossBlood>(), view.AddComponent<ZSdftText>());
        typeof(ZUIBossBlood).GetField("lab_name_", BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(bar, name);
        bar.InitComponent(boss.Uuid);
        boss.SetAttr(EAttrType.AttrHatedCharId, Robot);
        stage.Frames(3);
        // Two empty names would be equal too, so this comes before the comparison.
        Assert.NotEmpty(name.text);
        Assert.Equal(BotAITableBase.Rows[Bot].Name, name.text);
        // No number of an entity: the bar goes on with the one it has.
        bar.InitComponent(-1);
        // With the id back at 0 no robot is named any more, and the label has to follow
        // AttrHatedName.
        boss.SetAttr(EAttrType.AttrHatedCharId, 0L);
        boss.SetAttr(EAttrType.AttrHatedName, "ann");
        stage.Frames(3);
        Assert.Equal("ann", name.text);
    }
}
