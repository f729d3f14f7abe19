/*
 * Sets up a playable stage for entity tests from tables held in memory, a container with the
 * message brokers and the game's own singletons. The static constructor writes the tables once per
 * process; each instance then makes sure they are loaded, loads the scene's configuration and
 * builds the container, to which a test can add its own systems. Tests put entities on stage with
 * Add, run systems with Update and wait for bodies with Until. Entities and scene configuration
 * live in process-wide singletons, so one scene has to be disposed before the next is made.
 */
using System.Reflection;
using Data.Tests;
using Halvor.Table;
using Halvor.Table.Compiler;
using Orvex;
using Orvex.ZGame;
using Orvex.ZGame.DI;
using Tiderun;
using Tiderun.Container;
using VeltEngine.Container;
using Zproto;

namespace World.Tests;

/// <summary>A scene with the entity manager and all kinds of entities. Their bodies stay away unless a test waits for them.</summary>
sealed class Scene : IDisposable
{
    /// <summary>
    /// Both numbers are written into the tables below: SceneId is the row of SceneTable and part of
    /// the LevelEntities path, ModelId is the model that most rows refer to.
    /// </summary>
    public const int SceneId = 10, ModelId = 100;

    /// <summary>
    /// A ModelType for rows 102 and 103 of ModelTable, in place of the 2 that Model writes by
    /// default.
    /// </summary>
    const int Generic = 1;

    /// <summary>
    /// One set for the whole process. UseTables compares it with the current source to find out
    /// whether another test has put its own tables in place.
    /// </summary>
    static readonly TableFiles files = new();
    /// <summary>
    /// Records that the tables have been initialised from these files, which the source being equal
    /// does not prove by itself.
    /// </summary>
    static bool isLoaded;

    readonly RunningLoader loader;
    readonly Ecs.Tests.World world;

    /// <summary>
    /// Runs once, before the first use of the class, and after the field initialisers, so files
    /// exists here. It fills the set but loads nothing; that is left to UseTables.
    /// </summary>
    static Scene()
    {
        // Text tables are compiled to their file form and need the suffix that goes with it; the
        // tables below are added as JSON under their bare names.
        foreach (var name in TextTable.Names)
            files.Add(name + TextTable.Suffix(name), TextTable.Compile(name));
        // Tests rely on single numbers in these rows, so look for their users before changing one.
        // NearbyNpcTests needs the HUD distances 10 and 12, BubbleFlowTests the flows 1 and 2 and
        // the villager with UId 200, ShowStateTests the states and buffs of UId 304, and
        // ShapeShiftTests model 3.
        files
            .Add("GlobalTable", $$"""
                { "FemaleModelId": {{ModelId}}, "PetOutCombatHideTime": 1000, "ShowNpcHUD": 10, "HideNpcHUDAfterShow": 12, "ModelDissolutionCfg": [7, 2], "NPCModelDeathCfg": [5, 0], "HeadLookAtAngle": [75, 40],
                  "CharStandardScale": [[0.88, 1, 1.12], [0.88, 1, 1.12]], "CharWeaponScaleRange": [[0.9, 1.2], [0.8, 1.2]] }
                """)
            .Add("ModelTable", $"[{Model(ModelId)}, {Model(3)}, {Model(101)}, {Model(102, Generic, 6, ", \"BodyParts\": [1, 2]")}, {Model(103, Generic)}]")
            .Add("ActionTable", """[{ "Id": 1, "ActionEffect": "wave" }, { "Id": 3, "ActionEffect": "sit" }]""")
            .Add("EmoteAccessoryTable", """[{ "Id": 1, "Type": 1, "ModelPath": "samples/crate", "DefaultSize": 0.2 }]""")
            .Add("ModelSpecialTable", """[{ "ModelTmpletID": 9, "Skeleton": "tmplets/ch_dummy" }, { "ModelTmpletID": 6, "Skeleton": "tmplets/moss_troll_01" }]""")
            .Add("BodyPartsTable", """
                [{ "Id": 1, "Bone": ["Head_J"], "Radius": [0.3], "Height": [0.8], "Offset": [[0, 0, 0]], "Direction": [[0, 90, 0]] },
                { "Id": 2, "Bone": ["L_Arm_J", "L_Hand_J", "Tail_J"], "Radius": [0.1, 0.2, 0.3], "Height": [0.5, 0.5, 0.5], "Offset": [[0, 0, 0], [0, 0, 0], [0, 0, 0]],
                "Direction": [[90, 0, 0], [0, 0, 90], [0, 0, 0]], "IsLockColliderIdx": 1 }]
                """)
            .Add("SceneTable", $$"""[{ "Id": {{SceneId}} }]""")
            .Add("ConditionTable", """[{ "Type": 1, "FailureMessage": 12 }]""")
            .Add("NpcTable", $$"""
                [{ "Id": 5, "ModelID": {{ModelId}} },
                { "Id": 7, "ModelID": {{ModelId}}, "IdlePool": ["wave", "cheer"], "IdlePoolInfo": [[1, 3], [1, 1]], "IdlePoolInterval": 15 },
                { "Id": 8, "ModelID": {{ModelId}}, "DialogFlow": [[7]] }, { "Id": 9, "ModelID": {{ModelId}}, "DialogFlow": [[1, 7], [2, 0]] }]
                """)
            .Add("MonsterTable", $$"""[{ "Id": 5, "ModelID": {{ModelId}} }, { "Id": 6, "ModelID": 101, "MonsterType": 2 }, { "Id": 7, "ModelID": 102 }, { "Id": 8, "ModelID": 103 }]""")
            .Add("BattlePetTable", $$"""[{ "Id": 5, "ModelID": {{ModelId}} }, { "Id": 6, "ModelID": {{ModelId}}, "FollowType": 1 }]""")
            .Add("FieldTable", $$"""[{ "Id": 5, "ModelId": {{ModelId}} }]""")
            .Add("BulletTable", """[{ "Id": 5 }, { "Id": 6, "IsFollow": true }]""")
            .Add("ToyObjectTable", $$"""[{ "Id": 5, "ModelID": {{ModelId}}, "ToyId": 1, "GoLayer": -1, "TerrainAttr": [4, 2, 7] }]""")
            .Add("VehicleBaseTable", $$"""[{ "Id": 5, "ModelID": {{ModelId}} }]""")
            .Add("BubbleEPFlowTable", """[{ "Id": 1, "IntervalTime": 5, "ResPath": "bin/flow/murmur" }, { "Id": 2, "ResPath": "bin/flow/talk" }]""")
            .Add("NpcEntityTable", """
                [{ "UId": 200, "Id": 5, "BubbleFlow": 2 }, { "UId": 300, "Id": 5, "SourceType": 1, "Position": [1, 2, 3], "Rotation": 90, "CampId": 4 },
                { "UId": 301, "Id": 5, "SourceType": 1, "RefreshMode": 1 }, { "UId": 302, "Id": 5, "SourceType": 1, "RefreshMode": 2, "RefreshCondition": [[1, 10]] },
                { "UId": 303, "Id": 5, "SourceType": 3, "Position": [1, 0, 0], "StatusInfo": [[0, 0], [1, 5], [2, 2]] },
                { "UId": 304, "Id": 5, "StatusInfo": [[0, 0], [1, 5], [2, 2]], "ShowStatusInfo": [[0, 4, 3], [1, 1, 2]], "ShowStatusTransition": ["0=2=2=3"] }]
                """, $"LevelEntities/{SceneId}/")
            .Add("BuffTable", """
                [{ "Id": 1, "RepeatAddRule": [0, 0], "DestroyParam": [[1, 2.5]], "BuffPriority": 1 }, { "Id": 2, "RepeatAddRule": [1, 0], "BuffPriority": 2 },
                { "Id": 3, "BuffPriority": 1, "Visible": 1 }, { "Id": 4 }, { "Id": 5 }]
                """)
            .Add("TempAttrTable", """
                [{ "Id": 1, "AttrType": 100, "LogicType": 1, "AttrParams": [1001] }, { "Id": 2, "AttrType": 100, "LogicType": 1, "AttrParams": [1001, 1002] },
                { "Id": 3, "AttrType": 100 }, { "Id": 4 }]
                """)
            .Add("DialogueFilterTable", """[{ "Id": 1, "FilterType": 2, "ShowType": 1, "Config": ["1.0", "0.5", "0.2"] }]""")
            .Add("PresentationEPFlowTable", """[{ "Id": 7, "ResPath": "bin/flow/inner" }]""")
            .Add("CutsceneTable", """[{ "Id": 8, "ResPath": "samples/crate", "AllowInput": [3], "IsSystemCutscene": true, "IsCutsceneEditor": true }, { "Id": 9, "ResPath": "effect/dust" }, { "Id": 10, "ResPath": "ui/samples/results", "IsCutsceneEditor": true }]""")
            .Add("SceneObjectTable", $$"""[{ "Id": 5, "ModelID": {{ModelId}} }]""")
            .Add("SceneObjectEntityTable", """
                [{ "UId": 320, "Id": 5, "SourceType": 1, "RefreshMode": 1, "GroupId": 7 }, { "UId": 321, "Id": 5, "SourceType": 1, "RefreshMode": 1, "GroupId": 7 },
                { "UId": 322, "Id": 5, "SourceType": 1, "RefreshMode": 1, "GroupId": 8 }]
                """, $"LevelEntities/{SceneId}/")
            .Add("ZoneTable", $$"""[{ "Id": 5 }, { "Id": 6, "ModelID": {{ModelId}} }]""")
            // Round, square, a ring, and a band along a line: all have a border at 4 metres.
            .Add("ZoneEntityTable", """
                [{ "UId": 300, "Id": 5, "SourceType": 1, "DataType": 1024 },
                { "UId": 310, "Id": 6, "SourceType": 1, "DataType": 16, "Usable": 31, "Shape": 0, "ZoneParam": [8, 8, 4] },
                { "UId": 311, "Id": 6, "SourceType": 1, "DataType": 16, "Usable": 31, "Shape": 1, "ZoneParam": [8, 8, 4] },
                { "UId": 312, "Id": 6, "SourceType": 1, "DataType": 16, "Usable": 31, "Shape": 2, "ZoneParam": [8, 4, 4] },
                { "UId": 313, "Id": 6, "SourceType": 1, "DataType": 16, "Usable": 31, "Shape": 3, "ZoneParam": [2, 4, 0, 4, 0, 10, 4, 0, -10] },
                { "UId": 314, "Id": 6, "SourceType": 1, "DataType": 16, "Usable": 31, "Shape": 1, "ZoneParam": [8, 8, 4], "IsSoftAirWall": true }]
                """, $"LevelEntities/{SceneId}/");

        // Writes one row of ModelTable. The text in more lands directly behind GoData, so it has
        // to begin with a comma: Model(102, Generic, 6, ", \"BodyParts\": [1, 2]") gives type 1,
        // template 6 and two body parts.
        static string Model(int id, int type = 2, int template = 9, string more = "") =>
            $$"""{ "ModelID": {{id}}, "ModelType": {{type}}, "ModelTmpletID": {{template}}, "ModelScale": 1, "GoType": 2, "GoData": [1.7, 0.3]{{more}} }""";
    }

    /// <summary>
    /// Goes from the ground up: loader, tables, scene configuration, container. A test's own
    /// registrations come through register, and null leaves the brokers alone in the container.
    /// </summary>
    public Scene(Action<IContainerBuilder>? register = null)
    {
        loader = new();
        // Comes ahead of the scene configuration, which is loaded for a SceneId that exists in
        // these tables.
        UseTables();
        SceneConfigMgr.Instance.Init();
        SceneConfigMgr.Instance.InitAsync();
        SceneConfigMgr.Instance.LoadSceneTableCs(SceneId);
        world = new(builder =>
        {
            // Brokers and the test's systems go into the same builder, so that systems can be
            // given brokers when they are created.
            RegisterBrokers(builder);
            register?.Invoke(builder);
        });
    }

    public static ZEntityMgr Entities => ZEntityMgr.Instance;

    /// <summary>
    /// Packs values the way they travel in a message: each becomes a record with the number of its
    /// type and the value as varint bytes, so (AttrHp, 10) turns into the single byte 0x0A. The
    /// collection and its records are rented and pass to the caller.
    /// </summary>
    public static AttrCollection Attrs(params ReadOnlySpan<(EAttrType Type, long Value)> values)
    {
        var attrs = AttrCollection.Rent();
        foreach (var (type, value) in values)
        {
            var record = Attr.Rent();
            (record.Id, record.RawData) = ((int)type, ByteString.CopyFrom(Varint(value)));
            attrs.Attrs.Add(record);
        }
        return attrs;
    }

    /// <summary>An entity as the server tells of it, on the stage at once.</summary>
    public static T Add<T>(EEntityType type, int id, int baseId = 5, params ReadOnlySpan<(EAttrType Type, long Value)> attrs) where T : ZEntity =>
        Add<T>(EntityUuid.OfEntity(type, id), baseId, attrs);

    /// <summary>
    /// Reads the type back out of the uuid and puts baseId first among the attributes, as AttrId. T
    /// has to fit the type, or the cast at the end throws.
    /// </summary>
    public static T Add<T>(long uuid, int baseId, params ReadOnlySpan<(EAttrType Type, long Value)> attrs) where T : ZEntity
    {
        var type = ZEntity.UuidToEntType(uuid);
        // The third argument is true for PlayerEnt alone. CharEnt shares the type EntChar with it,
        // so the uuid cannot tell the two apart.
        var entity = ZEntityCreator.CreateEntity(uuid, type, typeof(T) == typeof(PlayerEnt), Attrs([(EAttrType.AttrId, baseId), .. attrs]))!;
        // Fails the test at once if the manager turns the entity down, rather than later at some
        // unrelated check.
        Assert.True(Entities.AddEntity(entity));
        return (T)entity;
    }

    /// <summary>Runs the systems once, as if all these entities were updated in this frame.</summary>
    public void Update(float deltaTime, params ReadOnlySpan<ZEntity> entities) => world.Update(deltaTime, entities);

    /// <summary>
    /// Resolves from the container. Tests also call it with IEnumerable&lt;ITickable&gt; and drop
    /// the result, just to have their systems created.
    /// </summary>
    public T Get<T>() => world.Get<T>();

    /// <summary>Loads bodies until then.</summary>
    public void Until(Func<bool> condition) => loader.Until(condition);

    /// <summary>
    /// Takes everything down in the reverse order of the constructor: entities leave while the
    /// container and its brokers still exist, and the loader goes last.
    /// </summary>
    public void Dispose()
    {
        Entities.UnInit();
        world.Dispose();
        SceneConfigMgr.Instance.UnInit();
        loader.Dispose();
    }

    /// <summary>
    /// Writes seven bits per byte, lowest first, with the top bit set on each byte that has a
    /// successor. 300 gives 0xAC 0x02: its low seven bits are 0x2C, marked with 0x80, and 2
    /// remains. Zero gives one zero byte.
    /// </summary>
    static byte[] Varint(long value)
    {
        var bytes = new List<byte>();
        // As an unsigned number the value is filled up with zeros when shifted, so a negative one
        // ends too, after ten bytes.
        for (var rest = (ulong)value; ; rest >>= 7)
        {
            bytes.Add((byte)(rest < 0x80 ? rest : rest | 0x80));
            if (rest < 0x80)
                return [.. bytes];
        }
    }

    /// <summary>Other tests have tables of their own, in the same process.</summary>
    public static void UseTables()
    {
        // Loading is skipped while this set is still the source. Once another test has set its
        // own, the tables are read again, or this scene would see foreign rows.
        if (isLoaded && TableEnvironment.Source == files)
            return;
        isLoaded = true;
        TableEnvironment.Source = files;
        TableInitUtility.Instance.InitAsync();
    }

    /// <summary>All that the world tells of.</summary>
    public static void RegisterBrokers(IContainerBuilder builder)
    {
        // The message types are known only at run time, so the generic method is closed over each
        // of them by reflection. It is looked up by name, and an overload of RegisterBroker would
        // make that ambiguous.
        foreach (var message in typeof(ZEntity).Assembly.GetTypes().Where(t => t.IsDefined(typeof(RegisterMessageBrokerAttribute))))
            typeof(Scene).GetMethod(nameof(RegisterBroker), BindingFlags.Static | BindingFlags.NonPublic)!.MakeGenericMethod(message).Invoke(null, [builder]);
        // Brokers can be resolved only from a finished container, so GlobalBroker gets its
        // provider when building is done.
        builder.OnBuilt(GlobalBroker.SetProvider);
    }

    /// <summary>
    /// Called through reflection alone; a search for callers finds just the nameof above.
    /// </summary>
    static void RegisterBroker<T>(IContainerBuilder builder) => builder.RegisterBroker<T>(new());
}
