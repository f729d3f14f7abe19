/*
 * Lets scripts drive fishing: most calls go straight on to IPlayerFishingSystem, and the only
 * state that changes here is the set of entity groups hidden for the player. SetEntityShow turns a
 * script's number into the player, his weapons or a render group, and Show passes a group on only
 * when its state really changes. When PlayerExitFishingState arrives, ShowAll undoes the hiding,
 * whether or not the script has done so.
 */
using Orvex;
using Orvex.ZGame;
using Orvex.ZGame.DI;
using Tiderun;

/// <inheritdoc/>
[RegisterService, ExportServiceToLua("FishingService")]
public sealed partial class FishingService : DisposableBase, IFishingService, VeltEngine.Container.IInitializable
{
    readonly IPlayerFishingSystem playerFishingSystem_;
    /// <summary>
    /// Groups hidden from here and not yet shown again; the player and his weapons are not tracked
    /// in it.
    /// </summary>
    readonly HashSet<EntityRenderLayerHideType> hidden = [];

    public FishingService(IPlayerFishingSystem playerFishingSystem, ISubscriber<PlayerExitFishingState> exits)
    {
        playerFishingSystem_ = playerFishingSystem;
        // The subscription lives as long as this service and is disposed with it.
        exits.Subscribe(_ => ShowAll()).DisposeWith(this);
    }

    public void Initialize() { }

    public void EnterFishing(long uuid) => playerFishingSystem_.SetFishingInteractionInfo(uuid);

    /// <summary>The server ends it.</summary>
    public void ExitFishing() { }

    public void CastingFishingRod(int fishId, int waitMills, float fishSpeed, float fishPathInterval, float biteTime, float fishStayInterval)
    {
        // The fish's speed and times are handed over first, so that they are known before the cast
        // begins.
        playerFishingSystem_.InitFishingAttr(fishSpeed, fishPathInterval, biteTime, fishStayInterval);
        playerFishingSystem_.CastingFishingRod(fishId, waitMills);
    }

    public void HarvestingFishingRod() => playerFishingSystem_.HarvestingFishingRod();
    public void DragFishingRod() => playerFishingSystem_.DragFishingRod();
    public void FishingProgressChange(int progress) => playerFishingSystem_.FishingProgressChange(progress);
    public void FishingSuccess(int fishSize) => playerFishingSystem_.FishingSuccess(fishSize);
    public void FishingSuccessShowEnd() => playerFishingSystem_.FishingSuccessShowEnd();
    public void FishingRodBreak() => playerFishingSystem_.FishingRodBreak();
    public void FishingRunAway() => playerFishingSystem_.FishingRunAway();
    public void FishingCancel() => playerFishingSystem_.FishingCancel();
    public void FishingRodTensionChange(float tension) => playerFishingSystem_.FishingRodTensionChange(tension);
    public void SetFishingRod(int rodId) => playerFishingSystem_.SetFishingRod(rodId);
    public void SetFishingBait(int baitId) => playerFishingSystem_.SetFishingBait(baitId);
    public void FishingQTEEnd() => playerFishingSystem_.FishingQTEEnd();

    public void SetEntityShow(int type, bool isShow)
    {
        // A number without a case does nothing, and neither does Oneself while there is no player
        // entity.
        switch ((EFishingShowEntityType)type)
        {
            case EFishingShowEntityType.Oneself when ZEntityMgr.Instance.PlayerEnt is { } player:
                ZEntityHelper.SetModelRenderVisible(player, isShow, EVisibleSource.EFishing);
                break;
            case EFishingShowEntityType.WeaponsAppearance:
                ZEntityMgr.Instance.PlayerEnt?.GetComponent<WeaponComp>()?.ChangeWeaponVisible(isShow, EModelAlphaSourceType.Fishing);
                break;
            case EFishingShowEntityType.Chum:
                Show(EntityRenderLayerHideType.Friend, isShow);
                break;
            case EFishingShowEntityType.Team:
                Show(EntityRenderLayerHideType.Team, isShow);
                break;
            case EFishingShowEntityType.Union:
                Show(EntityRenderLayerHideType.Union, isShow);
                break;
            case EFishingShowEntityType.Stranger:
                Show(EntityRenderLayerHideType.Nearby, isShow);
                break;
            case EFishingShowEntityType.FriendlyNPCS:
                Show(EntityRenderLayerHideType.Npc, isShow);
                break;
            case EFishingShowEntityType.Enemy:
                Show(EntityRenderLayerHideType.Monster, isShow);
                break;
        }
    }

    /// <summary>The entities count who hides them; each group is hidden once from here.</summary>
    void Show(EntityRenderLayerHideType group, bool isShow)
    {
        // Add and Remove return false when nothing changed. Hiding Team twice and then showing it
        // once therefore makes two calls, one hide and one show, and the count kept by the
        // entities stays even.
        if (isShow ? hidden.Remove(group) : hidden.Add(group))
            ZEntityMgr.Instance.SetRenderVisibleByType(group, isShow);
    }

    /// <summary>Whoever is thrown out of fishing sees everybody again.</summary>
    void ShowAll()
    {
        // Show removes from the set while the loop runs, so the loop goes over a copy.
        foreach (var group in hidden.ToArray())
            Show(group, true);
        // These two are not in the set, so they are shown without asking whether they had been
        // hidden.
        SetEntityShow((int)EFishingShowEntityType.Oneself, true);
        SetEntityShow((int)EFishingShowEntityType.WeaponsAppearance, true);
    }
}
