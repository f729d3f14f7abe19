/*
 * Makes, keeps and gives back the models of people who speak in cutscenes. LoadModel puts a model
 * into the cache under the person's id and waits until it has loaded; other methods then find it
 * there by the same id. PlayVoice sets the talkers whose lips are stopped when the voice ends.
 * ClearModelCache, reached from OnReset, recycles the models and forgets which idle poses were
 * set.
 */
using DAraz;
using Orvex;
using Orvex.Utility;
using Orvex.ZGame;
using Orvex.ZGame.EPFlowGraph;
using VeltEngine;

namespace Weftwright.Logic;

// People who act in cutscenes while they talk have models of their own, which stay from one node to the next.
partial class EPFlow
{
    /// <summary>By number in the table of people; 0 is the player.</summary>
    Dictionary<int, ZModel>? cutDialogueModelCache;
    int[] currentTalkerIds = [];

    /// <summary>Those that a node has told how to stand: others leave that alone.</summary>
    HashSet<int>? modelIdleChanged;

    internal ZModel? GetModel(int id) => cutDialogueModelCache?.GetValueOrDefault(id);

    /// <returns>null when there is nobody like that</returns>
    internal async VeltTask<ZModel?> LoadModel(int id, ZCancelSource cancelSource)
    {
        if (GetModel(id) is not { } model)
        {
            if (MakeModel(id) is not { } made)
                return null;
            // The model is cached before the wait, so a second caller for the same id waits for
            // this one instead of making another.
            model = made;
            (cutDialogueModelCache ??= []).Add(id, model);
            model.SetAttr(EAttrModelType.EModelDynamicBoneEnabled, false);
        }
        var token = cancelSource.CreateToken();
        // The wait also ends when the cache is cleared or holds another model for the id. The
        // answer is therefore looked up again afterwards, and is null if the model has gone.
        while (GetModel(id) == model && model.LoadStatus == EModelLoadStatus.ELoading)
            await ZTaskUtils.NextFrame(FramePhase.Update, token);
        ZCancelSource.ReleaseToken(token);
        return GetModel(id);
    }

    /// <summary>
    /// Id 0 gives a copy of the player's own model, any other id a new one from the table. The
    /// result is null when the table has no such row or there is no player model to copy.
    /// </summary>
    ZModel? MakeModel(int id)
    {
        if (id != 0)
            return Halvor.NpcTableBase.Rows.TryGetValue(id, out var person, true)
                ? ZModelManager.Instance.GenerateModel(person.ModelID, true, preCreateFunc: static model =>
                {
                    model.SetAttr(EAttrModelType.EModelInDialog, true);
                    model.SetAttrGoLayer(ZLayerUtils.LAYER_INVISIBLE);
                }) : null;
        var isUnarmed = EPFlowManager.Instance.IsWeaponHidden(flowId);
        return ZEntityMgr.Instance.PlayerEnt?.Model is not { } player ? null : ZModelManager.Instance.CloneModel(player, clone =>
        {
            clone.InCutScene = true;
            clone.SetAttr(EAttrModelType.EInCutScene, true);
            clone.SetAttr(EAttrModelType.EModelInDialog, true);
            if (!isUnarmed)
                return;
            clone.SetAttrModelWeaponNone();
            clone.SetAttr(EAttrModelType.EModelCMountWeaponL, "");
            clone.SetAttr(EAttrModelType.EModelCMountWeaponR, "");
        });
    }

    /// <returns>null for somebody who stands already as he was told</returns>
    internal string? GetCutIdleAnim(int id, string? animName, string? maleAnimName)
    {
        // If one node names an idle for person 7, he is remembered, and a later node that names
        // none gets null and leaves his pose alone. Somebody not remembered still gets a choice
        // from SpeakerLooks. A male name alone does not count as naming one.
        if (string.IsNullOrEmpty(animName) && modelIdleChanged?.Contains(id) == true)
            return null;
        if (!string.IsNullOrEmpty(animName))
            (modelIdleChanged ??= []).Add(id);
        return SpeakerLooks.Choose(id, animName, maleAnimName, true);
    }

    void StopTalkerLipAnimation()
    {
        // A talker without a cached model is passed over.
        foreach (var id in currentTalkerIds)
            GetModel(id)?.SetAttrLipData();
        currentTalkerIds = [];
    }

    void DisableDynamicBones()
    {
        foreach (var model in cutDialogueModelCache?.Values ?? Enumerable.Empty<ZModel>())
            model.GetZModelComp<DynamicBoneComp>()?.SetDynamicBoneEnableForce(false);
    }

    void HideSpeakers()
    {
        foreach (var model in cutDialogueModelCache?.Values ?? Enumerable.Empty<ZModel>())
            model.SetAttrGoLayer(ZLayerUtils.LAYER_INVISIBLE);
    }

    void ClearModelCache()
    {
        foreach (var model in cutDialogueModelCache?.Values ?? Enumerable.Empty<ZModel>())
            ZModelManager.Instance.RecycleModel(model);
        cutDialogueModelCache?.Clear();
        // Forgotten together with the models: a model made later has not been told how to stand,
        // and would otherwise get no idle.
        modelIdleChanged?.Clear();
    }
}
