/*
 * Groups the eight tables that belong to one scene. SceneConfigMgr keeps one instance for the
 * current scene and one for its parent, fills them with Initialize and empties them with Clear
 * before another scene is loaded. A new table must be added to both methods.
 */
using Halvor;
using Halvor.Table;

namespace Orvex;

/// <summary>The tables of what is placed in one scene, by its id there.</summary>
public sealed class ScenEntityTable
{
    public readonly ZTable<int, CollectionEntityTableBase> Collection = new();
    public readonly ZTable<int, MonsterEntityTableBase> Monster = new();
    public readonly ZTable<int, NpcEntityTableBase> Npc = new();
    public readonly ZTable<int, ZoneEntityTableBase> Zone = new();
    public readonly ZTable<int, TrapEntityTableBase> Trap = new();
    public readonly ZTable<int, DummyEntityTableBase> Dummy = new();
    public readonly ZTable<int, SceneObjectEntityTableBase> SceneObject = new();
    /// <summary>
    /// Points get no entity config; they are looked up directly by id.
    /// </summary>
    public readonly ZTable<int, ScenePointInfoTableBase> ScenePoint = new();

    public void Initialize(int sceneId, bool toLua)
    {
        // Scene 8 reads from LevelEntities/8.
        var folder = $"LevelEntities/{sceneId}";
        // These calls do not ask for old rows to be cleared, so Clear has to come first.
        Collection.Initialize(folder, toLua, clearData: false);
        Monster.Initialize(folder, toLua, clearData: false);
        Npc.Initialize(folder, toLua, clearData: false);
        SceneObject.Initialize(folder, toLua, clearData: false);
        Zone.Initialize(folder, toLua, clearData: false);
        Trap.Initialize(folder, toLua, clearData: false);
        Dummy.Initialize(folder, toLua, clearData: false);
        ScenePoint.Initialize(folder, toLua, clearData: false);
    }

    public void Clear()
    {
        Collection.Clear();
        Monster.Clear();
        Npc.Clear();
        Zone.Clear();
        Trap.Clear();
        Dummy.Clear();
        SceneObject.Clear();
        ScenePoint.Clear();
    }
}
