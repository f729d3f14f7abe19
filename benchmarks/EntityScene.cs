/*
 * Sets up what entities need to exist without a game around them, and takes it down again. The
 * constructor starts a headless engine, loads tables compiled from short JSON texts, and only then
 * builds the world's container with the message brokers and managers. Tables serves the compiled
 * files from memory as the table source. The engine, the table source and the managers are shared
 * by the process, so Dispose has to run before another scene takes over.
 */
using System.Buffers;
using System.Reflection;
using Ecs.Tests;
using Halvor.Table;
using Halvor.Table.Compiler;
using Orvex;
using Orvex.ZGame;
using Orvex.ZGame.DI;
using Tiderun;
using Tiderun.Container;
using VeltEngine;
using VeltEngine.Container;

namespace Benchmarks;

/// <summary>A scene for entities. Their bodies are never there to be seen.</summary>
sealed class EntityScene : IDisposable
{
    const int SceneId = 10;

    readonly World world;

    /// <param name="tables">what tables have besides, by their names</param>
    public EntityScene(params ReadOnlySpan<(string Name, string Text)> tables) : this([], tables) { }

    /// <param name="services">run beside the entities</param>
    public EntityScene(Type[] services, params ReadOnlySpan<(string Name, string Text)> tables)
    {
        EngineHost.Start(new HostOptions { Headless = true });
        Tables.Use(tables);
        world = new(builder =>
        {
            // The message types are known only at run time, so the generic RegisterBroker is
            // closed over each of them by reflection. The lookup asks for a static, non-public
            // method, and RegisterBroker has to stay one.
            foreach (var message in typeof(ZEntity).Assembly.GetTypes().Where(type => type.IsDefined(typeof(RegisterMessageBrokerAttribute))))
                typeof(EntityScene).GetMethod(nameof(RegisterBroker), BindingFlags.Static | BindingFlags.NonPublic)!.MakeGenericMethod(message).Invoke(null, [builder]);
            builder.OnBuilt(GlobalBroker.SetProvider);
            builder.Register(typeof(ZInteractionMgr), Lifetime.Singleton).AsSelf().AsInterfaces();
            builder.RegisterInstance(ZClientEntityMgr.Instance).AsInterfaces();
            builder.RegisterInstance(SceneConfigMgr.Instance).AsInterfaces();
        }, services);
    }

    public T Get<T>() => world.Get<T>();

    public T Create<T>() where T : ZEntity, new() => world.Create<T>();

    public void Dispose()
    {
        // Entities go first, while the container and the engine that they may use are still there.
        ZEntityMgr.Instance.ClearEntities(true);
        ZEntityMgr.Instance.ClearDestroying();
        world.Dispose();
        EngineHost.Stop();
    }

    static void RegisterBroker<T>(IContainerBuilder builder) => builder.RegisterBroker<T>(new());

    sealed class Tables : ITableSource
    {
        /// <summary>
        /// Each known table starts with what TextTable compiles for its name alone, and the
        /// constructor then replaces those that need rows.
        /// </summary>
        readonly Dictionary<string, byte[]> files = TextTable.Names.ToDictionary(name => name + TextTable.Suffix(name), name => TextTable.Compile(name));

        Tables(ReadOnlySpan<(string Name, string Text)> tables)
        {
            Add("GlobalTable", """{ "FemaleModelId": 1 }""");
            Add("ModelTable", """[{ "ModelID": 1, "ModelType": 2, "ModelTmpletID": 1, "ModelScale": 1, "GoType": 2, "GoData": [1.7, 0.3] }]""");
            Add("ModelSpecialTable", """[{ "ModelTmpletID": 1 }]""");
            Add("SceneTable", $$"""[{ "Id": {{SceneId}} }]""");
            foreach (var table in (string[])["NpcEntity", "CollectionEntity", "MonsterEntity", "SceneObjectEntity", "ZoneEntity", "TrapEntity", "DummyEntity", "ScenePointInfo"])
                Add($"LevelEntities/{SceneId}/{table}Table", "[]");
            // Row 5 is the one that the benchmarks' entities ask for, and its ModelID leads to row
            // 1 of the model table above.
            Add("NpcTable", """[{ "Id": 5, "ModelID": 1 }]""");
            Add("MonsterTable", """[{ "Id": 5, "ModelID": 1 }]""");
            // Added last, so that a caller's table replaces a default of the same name, as the hit
            // benchmark does with ModelTable.
            foreach (var (name, text) in tables)
                Add(name, text);
        }

        public static void Use(ReadOnlySpan<(string Name, string Text)> tables)
        {
            // The source must be in place before the first load, and the scene's own tables come
            // last, for the one SceneId they were written for.
            TableEnvironment.Source = new Tables(tables);
            TableInitUtility.Instance.InitAsync();
            SceneConfigMgr.Instance.Init();
            SceneConfigMgr.Instance.InitAsync();
            SceneConfigMgr.Instance.LoadSceneTableCs(SceneId);
        }

        public int SeasonId => 0;

        public bool Exists(string file) => files.ContainsKey(file);

        /// <summary>
        /// The caller gets a copy in a block of its own, which it may dispose without harm to the
        /// stored file. An unknown file gives null.
        /// </summary>
        public IMemoryOwner<byte>? Read(string file)
        {
            if (!files.TryGetValue(file, out var content))
                return null;
            var block = new NativeBlock(content.Length);
            content.CopyTo(block.GetSpan());
            return block;
        }

        void Add(string path, string text)
        {
            // Only the last part of the path names the table's layout:
            // "LevelEntities/10/TrapEntityTable" is compiled as "TrapEntityTable" but stored under
            // its full path.
            var name = Path.GetFileName(path);
            files[path + TextTable.Suffix(name)] = TextTable.Compile(name, text);
        }
    }
}
