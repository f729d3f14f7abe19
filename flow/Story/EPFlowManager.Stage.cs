using Halvor;
using Orvex.Utility;
using Orvex.ZGame.Timeline;

namespace Orvex.ZGame.EPFlowGraph;

// While a flow plays, the player has no say over what its row names, and parts of the world are hidden.
partial class EPFlowManager
{
    /// <summary>Others are in the player's layer, since their own is hidden.</summary>
    public static bool IsPlayerLayerShared { get; private set; }

    void TakeStage(EPFlowData data)
    {
        currentId = data.Id;
        data.IsRunning = true;
        data.RecordStartTime();
        SetStage(data, true);
    }

    void LeaveStage(EPFlowData data)
    {
        SetStage(data, false);
        data.IsRunning = false;
        currentId = 0;
    }

    /// <summary>Whether characters in the flow's pictures come without their weapons.</summary>
    public bool IsWeaponHidden(int id) =>
        !flowDict.TryGetValue(id, out var data) || data.Config == null || CutsceneManager.hasHiding((ContentHidingFlags)data.Config.ContentHiding, ContentHidingFlags.Weapon);

    static void SetStage(EPFlowData data, bool isTaken)
    {
        var row = data.Config!;
        if (data.ignoredInput != 0)
            ZIgnoreMgr.Instance.SetInputIgnore(data.ignoredInput, isTaken, EIgnoreMaskSource.EEPFlow, data.Id);
        CutsceneManager.Instance.SetHidingFlags((ContentHidingFlags)row.ContentHiding, isTaken, CameraManager.ECameraCullingType.Cutscene);
        if (row.IgnoreHidingNPC.Length > 0)
            KeepVisible(row, isTaken);
    }

    /// <summary>Some people stay when all others are hidden.</summary>
    static void KeepVisible(PresentationEPFlowTableBase row, bool isKept)
    {
        IsPlayerLayerShared = isKept;
        var (from, to) = isKept ? (ZLayerUtils.LAYER_NPC, ZLayerUtils.LAYER_PLAYER) : (ZLayerUtils.LAYER_PLAYER, ZLayerUtils.LAYER_NPC);
        foreach (var npc in ZEntityMgr.Instance.NpcDict.Values)
        {
            if (npc.EntId == 0 || npc.Model is not { } model || !SceneConfigMgr.Instance.TryGetNpcEntity(npc.EntId, out var place, true) || !row.IgnoreHidingNPC.Contains(place.Id))
                continue;
            if (model.GetAttrGoLayer() == from)
                model.SetAttrGoLayer(to);
            if (isKept)
                ZEntityHelper.SetModelRenderVisible(npc, true, EVisibleSource.ECommon);
        }
    }
}
