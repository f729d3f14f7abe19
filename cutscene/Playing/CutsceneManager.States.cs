using Halvor;
using Quilmet.ZRpc;
using VeltEngine.Timeline;
using Zproto;
using Zservice;

namespace Orvex.ZGame.Timeline;

// The server remembers what the player has seen.
partial class CutsceneManager
{
    /// <summary>Kinds of stories: cutscenes have 0.</summary>
    public const int FlowKeyType = 1;

    const int KeysOfType = 1_000_000_000;
    const string SavedStates = "Z.ContainerMgr.CharSerialize.cutsState.stateInfo.__data__";

    public void SaveCutsceneState(int keyIndex, int valueState, int keyType) =>
        ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true)?.SaveUserSingleSceneCutsState(keyIndex + keyType * KeysOfType, valueState);

    /// <returns>0 for what has never been played.</returns>
    public int GetCutsceneState(int keyIndex, int keyType)
    {
        using var states = LuaClient.Instance?.GetTable(SavedStates);
        return states?.Get<int>(keyIndex + keyType * KeysOfType) ?? 0;
    }

    /// <summary>Its timeline belongs to one that plays: what the tracks have changed has to be put back.</summary>
    public bool IsFlagSetted(TimelineDirector? director)
    {
        foreach (var cutscene in cutsceneDict_.Values)
            if (cutscene.Controller is { } controller && controller && controller.director == director)
                return cutscene.IsRunning;
        return false;
    }

    /// <summary>Whether bodies that look like somebody come without his weapons.</summary>
    public bool IsWeaponHiddenClone(int id) => !cutsceneDict_.TryGetValue(id, out var cutscene)
        || (cutscene.OverrideHideWeapons < 0 ? hasHiding((ContentHidingFlags)cutscene.Config!.ContentHiding, ContentHidingFlags.Weapon) : cutscene.OverrideHideWeapons != 0);

    public bool IsWeaponHiddenCreate(int id) => cutsceneDict_.TryGetValue(id, out var cutscene) && cutscene.OverrideHideWeapons == 2;

    /// <summary>Asks the server to put the player where the story leaves him, unless he is on his way elsewhere.</summary>
    internal void SyncPlayerPos(int id)
    {
        if (!isStopAll)
            SceneSwitchController.Instance.ClientReqSwitchSceneByCuts(id, 0);
    }

    /// <summary>Where the story leaves somebody of the scene.</summary>
    internal bool TryGetActorSyncPos(int id, ActorModelData actor, out Vector3 pos, out Quaternion rot)
    {
        (pos, rot) = (default, Quaternion.Identity);
        var type = actor.ActorType switch { EActorType.SceneNPC => EEntityType.EntNpc, EActorType.SceneMonster => EEntityType.EntMonster, EActorType.SceneObject => EEntityType.EntSceneObject, _ => default };
        if (type == default || !cutsceneDict_.TryGetValue(id, out var cutscene))
            return false;
        var row = cutscene.Config!;
        for (var i = 0; i < row.EndSyncActorId.Length; i++)
        {
            if (row.EndSyncActorId[i] != actor.ActorEntId || row.EndSyncActorType[i] != (int)type)
                continue;
            var place = SceneConfigMgr.Instance.FindPlaced(type, actor.ActorEntId, false);
            (pos, rot) = (row.EndSyncActorPos[i], Quaternion.Euler(place?.RotationX ?? 0, row.EndSyncActorRotation[i], place?.RotationZ ?? 0));
            return true;
        }
        return false;
    }

    static bool IsSeen(int id) => CutsceneTableBase.GetTable(false)?.TryGetValue(id, out var row, false) == true && Instance.GetCutsceneState(row!.CheckPlayKeyIndex, row.CheckPlayType) != 0;
}
