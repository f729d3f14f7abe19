/*
 * Declares the lookups of entity configurations by uuid, scene, visual layer or group, which
 * SceneConfigMgr implements. Success is the return value, and an out row or dictionary may be null
 * on false, so callers must test the result before they use it.
 */
using System.Diagnostics.CodeAnalysis;
using DAraz.Pool.Collections;
using Zproto;

namespace Orvex;

public interface ISceneConfigMgr
{
    /// <summary>
    /// With entId 0 the search ignores sourceType, which then appears in the error text only.
    /// </summary>
    bool TryGetEntityRow(long cfgUuid, [MaybeNullWhen(false)] out IEntityConfig row, int entId, EEntitySourceType sourceType, bool showErrMsg);

    bool TryGetEntityRowByUuid(long cfgUuid, [MaybeNullWhen(false)] out IEntityConfig row, EEntitySourceType sourceType, bool showErrMsg);

    bool TryGetClientRow(long cfgUuid, [MaybeNullWhen(false)] out IEntityConfig row);

    bool TryGetServerStateEntityRow(long cfgUuid, [MaybeNullWhen(false)] out IEntityConfig row);

    bool TryGetClientTableDictAllLayer([MaybeNullWhen(false)] out ZDictionary<int, ZDictionary<long, IEntityConfig>> layers);

    bool TryGetServerStateEntityTableDictAllLayer([MaybeNullWhen(false)] out ZDictionary<int, ZDictionary<long, IEntityConfig>> layers);

    bool TryGetClientTableIgnoreLayer(int sceneId, [MaybeNullWhen(false)] out ZDictionary<long, IEntityConfig> rows);

    bool TryGetServerStateEntityTableIgnoreLayer(int sceneId, [MaybeNullWhen(false)] out ZDictionary<long, IEntityConfig> rows);

    bool TryGetClientTableSingleLayer(int sceneId, int visualLayer, [MaybeNullWhen(false)] out ZDictionary<long, IEntityConfig> rows);

    bool TryServerStateEntityTableSingleLayer(int sceneId, int visualLayer, [MaybeNullWhen(false)] out ZDictionary<long, IEntityConfig> rows);

    /// <summary>
    /// On false, info holds a zero centre and a count of 0.
    /// </summary>
    bool TryGetGroupInfo(int groupId, out (Vector3 Center, int Count) info);
}
