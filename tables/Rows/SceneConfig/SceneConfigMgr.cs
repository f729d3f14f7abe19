/*
 * Init rents the condition index, InitAsync builds one config for each template row, and
 * LoadSceneTableCs replaces the scene data. Loading first clears the old scenes, then fills the
 * raw tables of the scene and of its parent, joins each placed row with its template into a pooled
 * config, and stores that by uuid. Entities with refresh conditions are indexed by condition type
 * on the way. Init must come before the first load, since clearing touches that index.
 */
using DAraz;
using DAraz.Interface;
using DAraz.Pool;
using DAraz.Pool.Collections;
using Halvor;
using Halvor.Table;
using VeltEngine;
using Zproto;

namespace Orvex;

/// <summary>
/// Holds a view on the configuration of every entity: of all templates from the start on, and of what is placed in the current
/// scene and its parent.
/// </summary>
public sealed partial class SceneConfigMgr : ZSingleton<SceneConfigMgr>, ISceneConfigMgr, ILifecycle, IInitAsync
{
    const int LoginScene = 1, CharacterSelectionScene = 2;

    readonly Dictionary<long, IEntityConfig> templates = new(2048);
    /// <summary>
    /// Holds two entries at most, the loaded scene and its parent.
    /// </summary>
    readonly Dictionary<int, SceneEntities> scenes = [];
    ZDictionary<EGlobalConditionType, ZHashSet<long>> conditions = null!;
    /// <summary>
    /// 0 means that no scene is loaded.
    /// </summary>
    int loadedSceneId;

    public ScenEntityTable SceneEntity { get; } = new();
    public ScenEntityTable ParentSceneEntity { get; } = new();

    /// <summary>Set by those who know where the player is; until then it is the scene that was loaded last.</summary>
    public ICurrentScene? CurrentScene { get; set; }

    /// <summary>
    /// May differ from the loaded scene once CurrentScene is set; lookups then find nothing until
    /// that scene is loaded.
    /// </summary>
    public int CurrentSceneId => CurrentScene?.SceneId ?? loadedSceneId;

    /// <summary>The entities of the loaded scenes whose appearance depends on a condition.</summary>
    public ZDictionary<EGlobalConditionType, ZHashSet<long>> ConditionUuidSet => conditions;

    public void Init() => conditions = ZDictionary<EGlobalConditionType, ZHashSet<long>>.Rent(8, true);

    public VeltTask InitAsync()
    {
        // Makes a second run possible, as Add throws on a uuid that is already there.
        templates.Clear();
        AddTemplates<MonsterConfig, MonsterTableBase, MonsterEntityTableBase>();
        AddTemplates<NpcConfig, NpcTableBase, NpcEntityTableBase>();
        AddTemplates<ZoneConfig, ZoneTableBase, ZoneEntityTableBase>();
        AddTemplates<SceneObjectConfig, SceneObjectTableBase, SceneObjectEntityTableBase>();
        AddTemplates<CollectionConfig, CollectionTableBase, CollectionEntityTableBase>();
        AddTemplates<TrapConfig, TrapTableBase, TrapEntityTableBase>();
        AddTemplates<DummyConfig, DummyTableBase, DummyEntityTableBase>();
        AddTemplates<FieldConfig, FieldTableBase>();
        AddTemplates<BulletConfig, BulletTableBase>();
        AddTemplates<PetConfig, BattlePetTableBase>();
        AddTemplates<VehicleConfig, VehicleBaseTableBase>();
        AddTemplates<ToyObjectConfig, ToyObjectTableBase>();
        AddTemplates<HouseConfig, HouseAttrTableBase>();
        AddTemplates<HouseItemConfig, HousingItemsBase>();
        // The work is done synchronously, so the templates are complete when the call returns.
        return VeltTask.Completed;
    }

    public void UnInit()
    {
        templates.Clear();
        // Has to precede the return of conditions, because it clears them.
        ClearScenes();
        ZDictionary.Return(ref conditions!);
    }

    void AddTemplates<TConfig, TBase, TEntity>()
        where TConfig : PlacedConfig<TConfig, TBase, TEntity>, new() where TBase : TableRow, ITemplateRow, ZTableRow<int>, new() where TEntity : class, IPlacedRow
    {
        foreach (var row in ZAllTable.GetTableInt<TBase>(false)!.Values)
        {
            var config = new TConfig();
            // No placed row here, so the config answers with template values and defaults.
            config.Bind(row, null);
            // Throws if two templates share a uuid, so kinds and ids together must be unique.
            templates.Add(config.Uuid, config);
        }
    }

    void AddTemplates<TConfig, TBase>()
        where TConfig : TemplateConfig<TConfig, TBase>, new() where TBase : TableRow, ITemplateRow, ZTableRow<int>, new()
    {
        foreach (var row in ZAllTable.GetTableInt<TBase>(false)!.Values)
        {
            var config = new TConfig();
            config.Bind(row);
            templates.Add(config.Uuid, config);
        }
    }

    /// <summary>Changes to the entities of another scene and its parent. Scenes before the game have none.</summary>
    public void LoadSceneTableCs(int sceneId)
    {
        // An unknown scene changes nothing, and the loaded one stays.
        if (sceneId <= 0 || !SceneTableBase.Rows.TryGetValue(sceneId, out var scene))
            return;
        // Tested before the check for the same scene, so the entities are dropped in any case and
        // a later return to a game scene loads it afresh.
        if (scene.SceneSubType is LoginScene or CharacterSelectionScene)
        {
            ClearScenes();
            return;
        }
        if (sceneId == loadedSceneId)
            return;

        ClearScenes();
        try
        {
            // The ids are handed to ITable before the matching Load, so that code reading them
            // during the load sees the new scene.
            loadedSceneId = ITable.CurrentSceneId = sceneId;
            ITable.ParentSceneId = 0;
            // Only the scene itself is loaded with toLua set; its parent is not.
            Load(sceneId, SceneEntity, true);
            if (scene.ParentId > 0)
            {
                ITable.ParentSceneId = scene.ParentId;
                Load(scene.ParentId, ParentSceneEntity, false);
            }
        }
        catch
        {
            // What is there is half a scene; the next attempt must begin anew.
            loadedSceneId = 0;
            throw;
        }
    }

    /// <summary>
    /// Returns each scene's entities before forgetting them. The condition sets are emptied too, as
    /// they hold uuids of those scenes.
    /// </summary>
    void ClearScenes()
    {
        loadedSceneId = 0;
        SceneEntity.Clear();
        ParentSceneEntity.Clear();
        foreach (var entities in scenes.Values)
            entities.Return();
        scenes.Clear();
        conditions.Clear();
    }

    void Load(int sceneId, ScenEntityTable tables, bool toLua)
    {
        tables.Initialize(sceneId, toLua);
        var entities = new SceneEntities();
        // A scene that names itself as parent comes here twice. The second time its raw tables are
        // filled, but the first set of entities is kept.
        if (!scenes.TryAdd(sceneId, entities))
        {
            entities.Return();
            return;
        }
        Add<MonsterConfig, MonsterTableBase, MonsterEntityTableBase>(entities, tables.Monster);
        Add<NpcConfig, NpcTableBase, NpcEntityTableBase>(entities, tables.Npc);
        Add<ZoneConfig, ZoneTableBase, ZoneEntityTableBase>(entities, tables.Zone);
        Add<SceneObjectConfig, SceneObjectTableBase, SceneObjectEntityTableBase>(entities, tables.SceneObject);
        Add<CollectionConfig, CollectionTableBase, CollectionEntityTableBase>(entities, tables.Collection);
        Add<TrapConfig, TrapTableBase, TrapEntityTableBase>(entities, tables.Trap);
        Add<DummyConfig, DummyTableBase, DummyEntityTableBase>(entities, tables.Dummy);
        // Comes last, so that entities of all seven kinds are there to be counted.
        entities.CalculateGroups();
    }

    void Add<TConfig, TBase, TEntity>(SceneEntities entities, ZTable<int, TEntity> placed)
        where TConfig : PlacedConfig<TConfig, TBase, TEntity>, new()
        where TBase : TableRow, ITemplateRow, ZTableRow<int>, new()
        where TEntity : TableRow, IPlacedRow, ZTableRow<int>, new()
    {
        var bases = ZAllTable.GetTableInt<TBase>(false)!;
        foreach (var row in placed.Values)
        {
            // Id names the template, whereas UId is the entity's own id. A row without a known
            // template gets no config, though it stays in the raw table.
            if (!bases.TryGetValue(row.Id, out var template))
                continue;
            // Rented, unlike the templates, because these configs change with each scene.
            var config = ZObjectPool<TConfig>.Shared.Rent();
            config.Bind(template, row);
            // Must follow Bind, as EntId and SourceType can come from the placed row.
            var uuid = EntityUuid.OfEntity(config.EntType, config.EntId, isClient: config.SourceType == EEntitySourceType.EntitySourceClient);
            entities.Add(uuid, config);
            AddConditions(uuid, config);
        }
    }

    void AddConditions(long uuid, IEntityConfig config)
    {
        // Entities made by the server or the community are left out, as are those without
        // conditions.
        if (config.RefreshCondition is not { } rows || config.SourceType is EEntitySourceType.EntitySourceServer or EEntitySourceType.EntitySourceCommunity)
            return;
        foreach (var row in rows)
        {
            if (row.Length == 0)
                continue;
            // The first number of a condition row is its type. A row starting with 5 puts the uuid
            // into the set for type 5, and a second such row adds nothing, since it is a set.
            var type = (EGlobalConditionType)row[0];
            if (!conditions.TryGetValue(type, out var uuids))
                conditions.Add(type, uuids = ZHashSet<long>.Rent());
            uuids.Add(uuid);
        }
    }
}
