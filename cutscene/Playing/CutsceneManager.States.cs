using Halvor;
using Halvor.Table;
using Quilmet.ZRpc;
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

    static bool IsSeen(int id) => CutsceneTableBase.GetTable(false)?.TryGetValue(id, out var row, false) == true && Instance.GetCutsceneState(row!.CheckPlayKeyIndex, row.CheckPlayType) != 0;
}
