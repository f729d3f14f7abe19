/*
 * Serves configs from two stores: the templates, and the entities of the loaded scenes, which are
 * split by source into client, server state and all. Lookups without a scene argument use
 * CurrentSceneId and, where layers matter, the current visual layer. The source type picks the
 * store in TryGetPlaced, which both uuid lookups share. The dictionaries handed out belong to a
 * loaded scene's SceneEntities, which ClearScenes returns at a scene change, so callers must not
 * keep them beyond that.
 */
using System.Diagnostics.CodeAnalysis;
using DAraz;
using DAraz.Pool.Collections;
using Halvor;
using Zproto;

namespace Orvex;

partial class SceneConfigMgr
{
    /// <summary>
    /// Layer 0 applies until a CurrentScene has been set.
    /// </summary>
    int VisualLayer => CurrentScene?.VisualLayer ?? 0;

    /// <param name="entId">0 asks for a template</param>
    public bool TryGetEntityRow(long cfgUuid, [MaybeNullWhen(false)] out IEntityConfig row, int entId, EEntitySourceType sourceType, bool showErrMsg)
    {
        // Only the test for 0 uses entId; the key in either store is cfgUuid.
        if (entId == 0 ? templates.TryGetValue(cfgUuid, out row) : TryGetPlaced(cfgUuid, out row, sourceType))
            return true;
        if (showErrMsg)
            ZDebug.LogError($"没有找到实体配置，请检查!sceneId={CurrentSceneId}, entId={entId}, sourceType={sourceType}, cfgUuid={cfgUuid}");
        return false;
    }

    /// <summary>
    /// Searches placed entities only, so the uuid of a template is not found here.
    /// </summary>
    public bool TryGetEntityRowByUuid(long cfgUuid, [MaybeNullWhen(false)] out IEntityConfig row, EEntitySourceType sourceType, bool showErrMsg)
    {
        if (TryGetPlaced(cfgUuid, out row, sourceType))
            return true;
        if (showErrMsg)
            ZDebug.LogError($"没有找到实体配置，请检查!sceneId={CurrentSceneId}, sourceType={sourceType}, cfgUuid={cfgUuid}");
        return false;
    }

    bool TryGetPlaced(long cfgUuid, [MaybeNullWhen(false)] out IEntityConfig row, EEntitySourceType sourceType)
    {
        // Client and server state lookups respect the visual layer, and the latter also tries the
        // parent scene. The remaining sources search everything in the current scene regardless of
        // layer, without the parent.
        switch (sourceType)
        {
            case EEntitySourceType.EntitySourceClient:
                return TryGetClientRow(cfgUuid, out row);
            case EEntitySourceType.EntitySourceUser or EEntitySourceType.EntitySourceScene:
                return TryGetServerStateEntityRow(cfgUuid, out row);
            default:
                // Needed because the && below may stop before the lookup assigns row.
                row = null;
                return TryGetEntityTableBySceneId(CurrentSceneId, out var rows) && rows.TryGetValue(cfgUuid, out row);
        }
    }

    public bool TryGetClientRow(long cfgUuid, [MaybeNullWhen(false)] out IEntityConfig row) => TryGetClientEntityRow(CurrentSceneId, VisualLayer, cfgUuid, out row);

    public bool TryGetClientEntityRow(int sceneId, int visualLayer, long cfgUuid, [MaybeNullWhen(false)] out IEntityConfig row)
    {
        // An unloaded scene ends the && before TryGet assigns row, so it is set here.
        row = null;
        return scenes.TryGetValue(sceneId, out var scene) && scene.Client.TryGet(visualLayer, cfgUuid, out row);
    }

    public bool TryGetServerStateEntityRow(long cfgUuid, [MaybeNullWhen(false)] out IEntityConfig row) =>
        TryGetServerStateEntityRow(CurrentSceneId, VisualLayer, cfgUuid, out row);

    /// <summary>Looks in the parent scene too, in what its layer 0 shows.</summary>
    public bool TryGetServerStateEntityRow(int sceneId, int visualLayer, long cfgUuid, [MaybeNullWhen(false)] out IEntityConfig row)
    {
        // The scene's own entity is preferred; the parent is tried only when this fails.
        if (scenes.TryGetValue(sceneId, out var scene) && scene.ServerState.TryGet(visualLayer, cfgUuid, out row))
            return true;
        row = null;
        // The parent counts only if its entities are loaded too, which LoadSceneTableCs does for
        // the parent of the scene it loads.
        return SceneTableBase.Rows.TryGetValue(sceneId, out var info) && info.ParentId > 0
            && scenes.TryGetValue(info.ParentId, out var parent) && parent.ServerState.TryGet(0, cfgUuid, out row);
    }

    /// <summary>
    /// For a scene that is not loaded the ?. yields null, which becomes false. The lookups below
    /// that use GetValueOrDefault work alike.
    /// </summary>
    public bool TryGetEntityTableBySceneId(int sceneId, [MaybeNullWhen(false)] out ZDictionary<long, IEntityConfig> rows) =>
        (rows = scenes.GetValueOrDefault(sceneId)?.All) != null;

    public bool TryGetClientTableDictAllLayer([MaybeNullWhen(false)] out ZDictionary<int, ZDictionary<long, IEntityConfig>> layers) =>
        (layers = scenes.GetValueOrDefault(CurrentSceneId)?.Client.ByLayer) != null;

    public bool TryGetServerStateEntityTableDictAllLayer([MaybeNullWhen(false)] out ZDictionary<int, ZDictionary<long, IEntityConfig>> layers) =>
        (layers = scenes.GetValueOrDefault(CurrentSceneId)?.ServerState.ByLayer) != null;

    public bool TryGetClientTableIgnoreLayer(int sceneId, [MaybeNullWhen(false)] out ZDictionary<long, IEntityConfig> rows) =>
        (rows = scenes.GetValueOrDefault(sceneId)?.Client.IgnoringLayers) != null;

    public bool TryGetServerStateEntityTableIgnoreLayer(int sceneId, [MaybeNullWhen(false)] out ZDictionary<long, IEntityConfig> rows) =>
        (rows = scenes.GetValueOrDefault(sceneId)?.ServerState.IgnoringLayers) != null;

    /// <summary>
    /// False when the scene is not loaded and also when it has no such layer.
    /// </summary>
    public bool TryGetClientTableSingleLayer(int sceneId, int visualLayer, [MaybeNullWhen(false)] out ZDictionary<long, IEntityConfig> rows)
    {
        rows = null;
        return scenes.TryGetValue(sceneId, out var scene) && scene.Client.ByLayer.TryGetValue(visualLayer, out rows);
    }

    public bool TryServerStateEntityTableSingleLayer(int sceneId, int visualLayer, [MaybeNullWhen(false)] out ZDictionary<long, IEntityConfig> rows)
    {
        rows = null;
        return scenes.TryGetValue(sceneId, out var scene) && scene.ServerState.ByLayer.TryGetValue(visualLayer, out rows);
    }

    /// <summary>
    /// Covers the current scene only, with the groups that Load had calculated once its entities
    /// were added.
    /// </summary>
    public bool TryGetGroupInfo(int groupId, out (Vector3 Center, int Count) info)
    {
        info = default;
        return scenes.TryGetValue(CurrentSceneId, out var scene) && scene.Groups.TryGetValue(groupId, out info);
    }

    public bool TryGetModelIdByBaseId(int baseId, EEntityType entType, out int modelId)
    {
        // The entId of 0 selects the templates, so the client source given here has no influence
        // on the search.
        var found = TryGetEntityRow(EntityUuid.OfTemplate(entType, baseId), out var row, 0, EEntitySourceType.EntitySourceClient, true);
        // A missing template gives model id 0 along with false.
        modelId = row?.ModelId ?? 0;
        return found;
    }

    public EObjStateEnum GetObjStateEnum(int objState, IEntityConfig row)
    {
        // The config's parsed states decide. A number they do not know is logged and becomes
        // EObjStateInvalid.
        if (row.TryGetLogicObjStateEnum(objState, out var state))
            return state;
        ZDebug.LogError("没有找到对应的物件状态的配置信息，请检查EntityTable的StatusInfo字段，entId={0}，objState={1}", row.EntId, objState);
        return EObjStateEnum.EObjStateInvalid;
    }

    /// <summary>Gives an entity the template that the server chose for it.</summary>
    public void OverrideBaseTable(IEntityConfig entRow, EEntityType entType, int baseId)
    {
        // Only scene objects and monsters can change template. Both the type and the config's
        // class must fit, and an unknown baseId leaves the config as it was. The config is changed
        // in place, so everyone who holds it sees the new Id and template values.
        if (entType == EEntityType.EntSceneObject && entRow is SceneObjectConfig sceneObject && SceneObjectTableBase.Rows.TryGetValue(baseId, out var objectRow))
            sceneObject.RandomConfigIdOverrideBaseTable(objectRow);
        else if (entType == EEntityType.EntMonster && entRow is MonsterConfig monster && MonsterTableBase.Rows.TryGetValue(baseId, out var monsterRow))
            monster.RandomConfigIdOverrideBaseTable(monsterRow);
    }
}
