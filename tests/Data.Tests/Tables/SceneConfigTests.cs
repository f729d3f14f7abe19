using DAraz.Pool.Collections;
using Halvor;
using Halvor.Table;
using Halvor.Table.Compiler;
using Orvex;
using Orvex.ZGame;
using Zproto;
using static Zproto.EEntitySourceType;
using static Zproto.EEntityType;

namespace Data.Tests;

[Collection(nameof(TableFiles))]
public sealed class SceneConfigTests : IDisposable, ICurrentScene
{
    readonly TableFiles files = new();
    readonly SceneConfigMgr scenes = new();

    public int SceneId { get; set; } = 10;
    public int VisualLayer { get; set; }

    public SceneConfigTests()
    {
        foreach (var name in TextTable.Names)
            files.Add(name + TextTable.Suffix(name), TextTable.Compile(name));
        files.Add("SceneTable", """[{ "Id": 1, "SceneSubType": 1 }, { "Id": 10, "ParentId": 20 }, { "Id": 20 }, { "Id": 30 }]""")
            .Add("GlobalTable", """{ "TrapVoidModelId": 77, "DummyId": 78, "BulletId": 79 }""")
            .Add("MonsterTable", """[{ "Id": 5, "ModelID": 50, "DefaultCamp": 3, "IsNotGround": true, "StatusInfo": [[1, 4]] }, { "Id": 6, "ModelID": 60 }]""")
            .Add("NpcTable", """[{ "Id": 5, "ModelID": 51, "InteractionTemplate": [[5], [2, 5], [2, 5, 1], [2, 0, 1], []] }]""")
            .Add("TrapTable", """[{ "Id": 5 }]""").Add("BulletTable", """[{ "Id": 5, "ModelID": 1 }]""").Add("HousingItems", """[{ "Id": 5, "ModelID": 52 }]""");
        foreach (var scene in new[] { 10, 20, 30 })
            foreach (var name in (string[])["CollectionEntityTable", "MonsterEntityTable", "NpcEntityTable", "SceneObjectEntityTable", "ZoneEntityTable", "TrapEntityTable", "DummyEntityTable", "ScenePointInfoTable"])
                files.Add(name, "[]", $"LevelEntities/{scene}/");
        files.Add("MonsterEntityTable", """[{ "UId": 100, "Id": 5, "Position": [1, 2, 3], "Rotation": 90, "RefreshTimeParams": [4] }, { "UId": 101, "Id": 99 }]""", "LevelEntities/10/")
            .Add("NpcEntityTable", """
                [
                    { "UId": 200, "Id": 5, "SourceType": 1, "VisualLayerId": 2, "Position": [0, 0, 0], "GroupId": 7, "CheckViewByGroup": true, "RefreshCondition": [[4, 1], []] },
                    { "UId": 201, "Id": 5, "SourceType": 1, "IgnoreVisualLayer": true, "Position": [2, 0, 4], "GroupId": 7, "CheckViewByGroup": true, "InteractionTemplateOverride": [[8, 9]] },
                    { "UId": 202, "Id": 5, "SourceType": 3 },
                ]
                """, "LevelEntities/10/")
            .Add("NpcEntityTable", """[{ "UId": 300, "Id": 5, "SourceType": 2 }, { "UId": 301, "Id": 5, "SourceType": 2, "VisualLayerId": 2 }]""", "LevelEntities/20/");
        TableInitUtility.Instance.InitAsync();
        scenes.Init();
        scenes.InitAsync();
        scenes.CurrentScene = this;
    }

    public void Dispose() => scenes.UnInit();

    bool Finds(EEntityType type, int entId, EEntitySourceType source) =>
        scenes.TryGetEntityRow(EntityUuid.OfEntity(type, entId, isClient: source == EntitySourceClient), out _, entId, source, false);

    [Fact]
    public void Views_are_found_by_source_layer_and_parent_scene()
    {
        Assert.Contains("MonsterTableBase 99", Assert.Single(LoggedErrors.During(() => scenes.LoadSceneTableCs(10))));

        Assert.True(Finds(EntMonster, 100, EntitySourceServer));
        Assert.True(Finds(EntNpc, 201, EntitySourceClient));
        Assert.False(Finds(EntNpc, 200, EntitySourceClient));     // in layer 2
        VisualLayer = 2;
        Assert.True(Finds(EntNpc, 200, EntitySourceClient));
        Assert.False(Finds(EntNpc, 202, EntitySourceScene));      // in layer 0
        Assert.True(Finds(EntNpc, 300, EntitySourceUser));        // of the parent only layer 0 counts
        Assert.False(Finds(EntNpc, 301, EntitySourceUser));
        Assert.False(Finds(EntNpc, 300, EntitySourceServer));
        Assert.Equal([0, 2, 0, 2, null], new[] { 100, 200, 300, 301, 302 }.Select(id => scenes.FindPlaced(id == 100 ? EntMonster : EntNpc, id, false)?.VisualLayerId));

        Assert.True(scenes.TryGetGroupInfo(7, out var group));
        Assert.Equal((new Vector3(1, 0, 2), 2), group);
        Assert.True(scenes.ConditionUuidSet.TryGetValue((EGlobalConditionType)4, out var uuids));
        Assert.Equal([EntityUuid.OfEntity(EntNpc, 200, isClient: true)], uuids);
        Assert.Equal(new(1, 2, 3), scenes.GetCurrentSceneTablePos(EGoalPosType.Monster, 100));
    }

    [Fact]
    public void A_scene_before_the_game_has_no_entities()
    {
        scenes.LoadSceneTableCs(10);
        scenes.LoadSceneTableCs(1);
        Assert.False(Finds(EntMonster, 100, EntitySourceServer));
        Assert.Empty(scenes.SceneEntity.Monster);
    }

    [Fact]
    public void A_scene_that_failed_to_load_is_loaded_again()
    {
        var good = files["LevelEntities/10/NpcEntityTable.ctb"];
        files.Add("LevelEntities/10/NpcEntityTable.ctb", good[..30]);
        Assert.Throws<InvalidDataException>(() => scenes.LoadSceneTableCs(10));
        files.Add("LevelEntities/10/NpcEntityTable.ctb", good);
        scenes.LoadSceneTableCs(10);
        Assert.True(Finds(EntNpc, 201, EntitySourceClient));
    }

    [Fact]
    public void Templates_answer_alone_and_with_what_is_placed()
    {
        scenes.LoadSceneTableCs(10);
        IEntityConfig Template(EEntityType type) => scenes.TryGetEntityRow(EntityUuid.OfTemplate(type, 5), out var row, 0, EntitySourceServer, true) ? row : null!;
        Assert.Equal((50, 0, 3, true, false, -1f, 0f), Template(EntMonster) is var m ? (m.ModelId, m.EntId, m.CampId, m.IsNotGround, m.IsStatic, m.OverrideScale, m.RefreshTime) : default);
        Assert.Equal((77, 79, 52), (Template(EntTrap).ModelId, Template(EntBullet).ModelId, Template(EntHouseItem).ModelId));
        Assert.Equal((EntitySourceScene, ERefreshMode.ETrigger), (Template(EntHouseItem).SourceType, Template(EntHouseItem).RefreshMode));

        scenes.TryGetEntityRow(EntityUuid.OfEntity(EntMonster, 100), out var placed, 100, EntitySourceServer, true);
        Assert.Equal((50, 3, false, 4f, new Vector3(0, 90, 0)), (placed!.ModelId, placed.CampId, placed.IsNotGround, placed.RefreshTime, placed.Rotation));
        scenes.OverrideBaseTable(placed, EntMonster, 6);
        Assert.Equal(60, placed.ModelId);
    }

    [Fact]
    public void Interactions_come_from_the_entity_or_its_template()
    {
        scenes.LoadSceneTableCs(10);
        scenes.TryGetEntityTableBySceneId(10, out var rows);
        var own = rows![EntityUuid.OfEntity(EntNpc, 201, isClient: true)];
        Assert.True(own.TryGetTemplateIDList(8, out var list));
        Assert.Equal([new(9, -1, 0)], list);

        var common = rows[EntityUuid.OfEntity(EntNpc, 202)];
        Assert.Equal([0, 2], common.TemplateIdDict!.Keys);
        Assert.Equal([new(5, -1, 0), new(5, 1, 0)], common.TemplateIdDict[2]);
    }

    [Theory]
    [InlineData("[[1, 5], [2, 4]]", 2, EObjStateEnum.EObjStateBattle, 0)]
    [InlineData("[[1, 5], [2, 4]]", -1, EObjStateEnum.EObjStateInvalid, 0)]
    [InlineData("[[1, 5], [2, 4]]", 0, EObjStateEnum.EObjStateInvalid, 1)]
    [InlineData("[[1, 5, 0], [2, 4]]", 2, EObjStateEnum.EObjStateInvalid, 1)]
    [InlineData("[]", 0, EObjStateEnum.EObjStateNotInteractive, 0)]
    [InlineData("[]", 3, EObjStateEnum.EObjStateInvalid, 1)]
    public void Object_states(string table, int state, EObjStateEnum expected, int errors)
    {
        files.Add("MonsterTable", $$"""[{ "Id": 5, "StatusInfo": {{table}} }]""");
        var monster = Monster();
        Assert.Equal(errors, LoggedErrors.During(() =>
        {
            monster.TryGetLogicObjStateEnum(state, out var found);
            Assert.Equal(expected, found);
        }).Length);
    }

    [Fact]
    public void Transitions_of_show_states()
    {
        files.Add("MonsterTable", """[{ "Id": 5, "ShowStatusInfo": [[7, 1001], [8, 1002, 1003], [9]], "ShowStatusTransition": ["3=4=101=5&102=7", "3=4=1&x=2", "3=4"] }]""");
        var monster = Monster();
        var errors = LoggedErrors.During(() => Assert.True(monster.TryGetValueShowStateCondition(3, out _)));
        Assert.Equal(["前端状态自流转配置错误(TryParse Failed):3=4=1&x=2", "前端状态自流转配置错误(count<3):3=4"], errors.Select(e => e[..e.IndexOf(", ")]));

        var tables = monster.ShowStateTransDict![3][4];
        Assert.Equal(["101,5 102,7", "1 2"], tables.Select(t => string.Join(' ', t.Select(row => string.Join(',', row)))));

        Assert.True(monster.TryGetShowStateInfo(7, out var show, out var transition));
        Assert.Equal((1001, 0), (show, transition));
        Assert.Equal([1002, 1003], monster.GetShowIdList(7)!);
        Assert.Single(LoggedErrors.During(() => Assert.False(monster.TryGetShowStateInfo(10, out _, out _))));
    }

    static MonsterConfig Monster()
    {
        var monster = new MonsterConfig();
        monster.Bind(ZAllTable.InitTable<int, MonsterTableBase>()[5], null);
        return monster;
    }
}
