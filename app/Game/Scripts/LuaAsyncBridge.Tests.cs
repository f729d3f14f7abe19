/*
 * Gives scripts test commands for client buffs, the way entities are shown, copies of the player's
 * model and memory load. The buff commands get their target from FindTarget, which yields null
 * while GameContext.IsBlockGM is set; the other commands with a body ask that flag themselves and
 * return. A new command has to do one or the other.
 */
using DAraz;
using Orvex.Core;
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine;

namespace Orvex;

// Scripts find these names in every build; players' builds answer none.
partial class LuaAsyncBridge
{
    /// <summary>
    /// 100 MiB counted in ints: 104,857,600 bytes / 4 = 26,214,400 elements.
    /// </summary>
    const int PressureLength = 100 * 1024 * 1024 / sizeof(int);

    public static void GmAddClientBuff(int buffId, long uuid = 0) => ZEntityHelper.AddClientBuffToTarget(FindTarget(uuid), Player, buffId);

    public static void GmDelClientBuff(int buffId, long uuid = 0) => DeleteZEntityClientBuff(FindTarget(uuid), buffId);

    public static void SwitchEntityShowStateForGM(long uuid, int showState)
    {
        if (GameContext.IsBlockGM)
            return;
        if (ZEntityMgr.Instance.TryGetEntity(uuid, out var entity))
            entity.GetComponent<ObjComp>()?.SwitchShowState(showState);
        else
            ZDebug.LogError("[SwitchEntityShowState]找不到entity,uuid={0}", uuid);
    }

    /// <summary>Copies of the player's model for a load test; -1 forgets them all.</summary>
    public static void AddLocalModel(int number)
    {
        if (GameContext.IsBlockGM || Player?.Model is not { } model)
            return;
        if (number == -1)
            ZModelLodManager.Instance.ClearAllRobotModel();
        // With -1, 0 or any other negative number the loop does not run. With 3 there are at most
        // three copies, since a clone that comes back null still uses up its turn.
        for (; number > 0; number--)
            if (ZModelManager.Instance.CloneModelByLua(model) is { } copy)
            {
                ZModelLodManager.Instance.AddRobotModel(copy);
                // Each copy takes the model's present position and body detail level, so copies
                // made in one call start on the same spot.
                copy.SetAttrGoPosition(model.GetAttrGoPosition());
                copy.SetAttr(EAttrModelType.EModelLod, (int)model.GetCurrentLod(EModelLodCheckType.EBody));
                copy.SetAttrGoLayer(ZLayerUtils.LAYER_PLAYER);
            }
    }

    /// <summary>Takes memory and never gives it back.</summary>
    public static void AddMemoryPressure()
    {
        if (GameContext.IsBlockGM)
            return;
        var taken = new NativeArray<int>(PressureLength, Allocator.Persistent);
        // Writing each element makes the system back the pages with real memory; an allocation
        // alone may only reserve addresses.
        for (var i = 0; i < PressureLength; i++)
            taken[i] = i;
    }

    public static void OpenDebugLogWindow() { }

    public static void OnPlaySkill() { }

    public static void OnServerHotReload() { }

    public static void OnClientHotReload() { }

    /// <param name="uuid">below 1 for the player</param>
    static ZEntity? FindTarget(long uuid)
    {
        // The block also covers the player: uuid 0 gives the player when commands are allowed, and
        // null when they are blocked.
        if (GameContext.IsBlockGM || uuid < 1)
            return GameContext.IsBlockGM ? null : Player;
        if (!ZEntityMgr.Instance.TryGetEntity(uuid, out var entity))
            ZDebug.LogError("没有找到对应实体，uuid={0}", uuid);
        return entity;
    }
}
