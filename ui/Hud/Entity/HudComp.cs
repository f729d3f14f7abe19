/*
 * Keeps the HUD of one entity in step with the life of its model. OnCreate reads the table row,
 * OnLoaded takes the id, LateUpdate drives load and all updates, and OnUnload gives everything
 * back. The renderers know the entity only by compId_, so it must be set before they are used and
 * stay until they have released it. Refresh works out the content again on a loaded plate, while
 * Rebuild takes the plate down and leaves loading to a later LateUpdate.
 */
using DAraz.Interface;
using Halvor;
using Orvex.Hud;
using Zproto;

namespace Orvex.ZGame;

/// <summary>What floats over one entity: its plate, and what is said, hit and gained there.</summary>
public sealed partial class HudComp : ZModelComp, ILateUpdate
{
    /// <summary>
    /// Holds an entry for each title type that has a place in the current layout; code that finds
    /// none shows nothing. Emptied on unload.
    /// </summary>
    readonly Dictionary<EHudTitleType, HudShowInfo> hudShowInfosDic_ = [];
    /// <summary>
    /// Kept in a field because the event must be unregistered with the same handler that was
    /// registered.
    /// </summary>
    readonly ZEventHandler onLanguageChange_;
    /// <summary>
    /// This and the delegates below are made once in the constructor. Passing the method itself
    /// would allocate a new delegate at each use.
    /// </summary>
    readonly Func<Vector3> getHudPosFunc_;
    readonly Func<string, Vector3> getPartPosFunc_;
    readonly Func<float> getEntityProgressFunc_, getSingleProgressFunc_, getAlertFunc_;

    /// <summary>The entity's, while it has a body.</summary>
    long compId_;
    /// <summary>
    /// True from doLoad to doUnLoad. Refresh, OnTalk and most of LateUpdate do nothing without it.
    /// </summary>
    bool isLoad_;
    MonsterTableBase? monsterCfg_;
    NpcTableBase? npcCfg_;

    public HudComp()
    {
        onLanguageChange_ = new(Rebuild);
        (getHudPosFunc_, getPartPosFunc_) = (GetHudPos, getPartPos);
        (getEntityProgressFunc_, getSingleProgressFunc_, getAlertFunc_) = (getEntityProgressValue, getSingleGuideValue, getAlertValue);
    }

    public override EModelLod CullLod => EModelLod.ECulling;
    public override EModelLodCheckType LodType => EModelLodCheckType.ENone;

    /// <summary>Figures in screens have nothing over their heads.</summary>
    public override bool IsValid => Model.Host != null;

    /// <summary>The plate is there; whether it is to be seen is another question.</summary>
    public bool IsHudLoaded => isLoad_;

    /// <summary>Bullets, loot and the like have none.</summary>
    bool HasPlate => Model.EntType is EEntityType.EntMonster or EEntityType.EntNpc or EEntityType.EntSceneObject or EEntityType.EntChar or EEntityType.EntCollection or EEntityType.EntHouseItem;

    HudTitle? Title => HudTitleRender.Instance.Get(compId_);
    HudLayoutGroups Layout => HudLayoutCacheMgr.Instance.Create(compId_);

    public void LateUpdate(float deltaTime)
    {
        // While any of these fails, everything stands still, loading included.
        if (!IsLoadFinished || !Enabled || !HasPlate || !HudRenderMgr.Instance.IsRunning)
            return;
        // Comes before the test of isLoad_, so buff tips are handled even while there is no plate.
        updateBuffTips();
        updateLoad();
        // Tested only after updateLoad, which may have changed it in this frame.
        if (!isLoad_)
            return;
        updateDistances();
        updateFade(deltaTime);
        updateVisible();
        if (Model.EntType == EEntityType.EntMonster)
            updateMonster();
        updateBlood();
        updateSigns();
        updateTalks();
        updateRevive();
        // Comes last, so the steps above see the position of the frame before, or default in the
        // first frame after a load.
        updateHudPos(deltaTime);
    }

    /// <summary>Looks at all anew that the plate tells.</summary>
    public void Refresh()
    {
        if (!isLoad_)
            return;
        switch (Model.EntType)
        {
            case EEntityType.EntMonster:
                showMonster();
                break;
            case EEntityType.EntNpc:
                showNpc();
                break;
            case EEntityType.EntChar:
                showChar();
                break;
            case EEntityType.EntCollection:
                showCollection();
                break;
            case EEntityType.EntSceneObject:
                showSceneObject();
                break;
            case EEntityType.EntHouseItem:
                showHouseItem();
                break;
        }
    }

    /// <summary>Begins anew, with the next late update.</summary>
    public void Rebuild()
    {
        // Only takes the plate down and reads the rows again by the current AttrId. Nothing is
        // loaded here, so several calls in one frame cost one load at most.
        doUnLoad();
        readRows();
    }

    protected override void OnCreate() => readRows();

    protected override void OnLoaded()
    {
        // The renderers find the entity by this id, so it has to be known before the first load.
        compId_ = Model.Uuid;
        UpdateHeight();
    }

    protected override void OnUnload()
    {
        // Must come before compId_ is set to 0, or the renderers would be asked to release the
        // wrong id and keep this entity's entries.
        doUnLoad();
        (compId_, hudPointHeight_) = (0, 0);
        hudReference.Unbind();
    }

    /// <summary>
    /// Puts the fields that outlive an unload back to their first values, so no range flag, tip or
    /// waiting talk carries over if the component is used again.
    /// </summary>
    protected override void OnDestroy()
    {
        (monsterCfg_, npcCfg_, lastBuffTipsTime_) = (null, null, 0);
        (isOutRange_, isOutTalkRange_, isOutReviveRange_, isFadingOut) = (false, false, false, false);
        buffTips.Clear();
        talk_ = null;
        spread.Clear();
    }

    /// <summary>
    /// Both rows are cleared first, so a failed lookup leaves null and not the row of an earlier
    /// id. At most one of them is set afterwards.
    /// </summary>
    void readRows()
    {
        (monsterCfg_, npcCfg_) = (null, null);
        if (Model.EntType == EEntityType.EntMonster && MonsterTableBase.Rows.TryGetValue(Model.GetAttr<int>(EAttrType.AttrId), out var monster))
            monsterCfg_ = monster;
        else if (Model.EntType == EEntityType.EntNpc && NpcTableBase.Rows.TryGetValue(Model.GetAttr<int>(EAttrType.AttrId), out var npc))
            npcCfg_ = npc;
    }

    void doLoad()
    {
        isLoad_ = true;
        // Starts at full alpha, the value updateTalks waits for before it shows speech.
        Model.SetAttr(EAttrModelType.EHudAlpha, 255);
        UpdateHeight();
        setHudTitle();
        // Registered once per load; doUnLoad undoes it. A change of language then rebuilds the
        // whole plate.
        ZWorld.Instance.RegWorldEvent(EEventLocalType.HudLanguageChange, onLanguageChange_);
    }

    void doUnLoad()
    {
        // Makes a second call harmless, such as an unload right after a Rebuild.
        if (!isLoad_)
            return;
        (isLoad_, hudPos_) = (false, default);
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.HudLanguageChange, onLanguageChange_);
        hudShowInfosDic_.Clear();
        // The bones are unbound before the dictionary is cleared, because afterwards nothing here
        // would refer to them.
        foreach (var bone in partBindDict_.Values)
            bone.Unbind();
        partBindDict_.Clear();
        // Each renderer keeps its own entries under this id. A new renderer that is given compId_
        // needs its release here, or its entry outlives the plate.
        HudTitleRender.Instance.Release(compId_);
        HudBubbleRender.Instance.EraseTalk(compId_);
        HudCombatTagRender.Instance.ReleaseCombatTag(compId_);
        HudPartBloodRender.Instance.RemoveAllPartBlood(compId_);
        HudReviveRender.Instance.ReleaseRevive(compId_);
        HudHouseItemRender.Instance.ReleaseHouseItem(compId_);
        HudGmRender.Instance.Release(compId_);
        HudLayoutCacheMgr.Instance.Remove(compId_);
    }
}
