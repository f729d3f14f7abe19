/*
 * Drives a boss's bar from the attributes of its entity. InitComponent clears the former boss,
 * finds the entity and its table row, fills the fixed parts and joins two world events. Update
 * then polls the attributes: health is redrawn on each pass, while talent, fury and lock wait for
 * a value that differs from the last one seen. ResetParams leaves the events and sets those last
 * values to None, so the next boss is drawn afresh. The rest of the class draws guard, casts,
 * target and marks from the same entity.
 */
using Halvor;
using Orvex.ZGame;
using Zproto;

namespace Orvex.ZUi;

/// <summary>The bar of a great enemy: health with shields, guard, what it does and whom it hunts.</summary>
public sealed partial class ZUIBossBlood : VeltBehaviour, IWidget
{
    public const string DEFAULT_NAME = "ZUIBossBlood";
    public const string SHORT_NAME = "ZBossBlood";

    /// <summary>
    /// Means not seen yet; 0 can't serve for that, as it is a real value of the attributes
    /// compared.
    /// </summary>
    const int None = -1;
    const string Struck = "bossblood_beattack";

    [SerializeField] ZImageClipAnim? img_rainbow_, img_little_blood_, img_big_blood_, addBlood_img_, img_top_blood_, img_bar_shield_;
    [SerializeField] ZSdftText? labBossName_, lab_blood_num_, lab_name_, lab_chanting_name_;
    [SerializeField] ZImage? img_icon_boss_, img_icon_talent_, img_weapon_, img_break_;
    [SerializeField] RectTransform? img_lock_blood_, img_blood_fury_, node_fury_, img_blood_lock_, node_mark_, img_vulnerability_, node_hate_, node_top_blood_, img_break_lock_, node_chanting_;
    [SerializeField] ZUIAnim? img_break_bg_, anim_flicker_bg_, anim_;
    [SerializeField] ZUIEffect? effect_;
    [SerializeField] ZSlider? slider_flicker_, img_slider_break_;
    [SerializeField] Sprite? hpLockImg_, boosBloodImg_;
    [SerializeField] ZUiTmpletCacheData? tmplet_cache_;
    [field: SerializeField] public ZUIBinder? UiBinder { get; private set; }
    [SerializeField] ZImageBar? imgBar_chanting_, imgBar_danger_chanting_, imgBar_normal_chanting_;

    /// <summary>
    /// Kept in fields because leaving the events takes the same handler objects that joined them.
    /// </summary>
    readonly ZEventHandler<long, int, bool, float> eventHandler_;
    readonly ZEventHandler<long> monsterIconRefreshHandler_;
    ZEntity? bossEntity_;
    MonsterTableBase? monsterCfg_;
    ZBuffListManager? buffListManager_;
    int lastEHudTalentTag = None, lastInOverdrive_ = None, lastCanLessHp_ = None;
    float lastHpPercent_ = None;
    bool isInit_;

    public ZUIBossBlood() => (eventHandler_, monsterIconRefreshHandler_) = (new(RefreshBossSkillProgress), new(setBossHeadIcon));

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    /// <summary>
    /// Setting it to another boss while one is shown makes the next Update call InitComponent,
    /// provided that entity exists.
    /// </summary>
    public long BossUuid { get; set; } = None;

    public ZBuffListManager? BuffListManager => buffListManager_ ? buffListManager_ : buffListManager_ = GetComponent<ZBuffListManager>();

    public void Init() { }

    public void UnInit() => ClearAll();

    public void ClearAll() => ResetParams();

    public void InitComponent(long bossUuid)
    {
        // A negative id is ignored and the present boss stays.
        if (bossUuid < 0)
            return;
        // Must run before the assignments, as it wipes the same fields. Update passes in BossUuid
        // itself, which outlives the wiping only as the parameter.
        ResetParams();
        (isInit_, BossUuid, bossEntity_) = (true, bossUuid, ZEntityMgr.Instance.GetEntity(bossUuid));
        if (bossEntity_ == null)
        {
            ZDebug.LogError("BossBlood InitComponent bossEntity_ is null Uuid = {0}", bossUuid);
            return;
        }
        var monsterId = bossEntity_.GetAttr<int>(EAttrType.AttrId);
        if (!MonsterTableBase.Rows.TryGetValue(monsterId, out monsterCfg_))
        {
            ZDebug.LogError("MonsterTableMgr Is Null Uuid = {0}  cfgId = {1}", bossUuid, monsterId);
            // Without a row the entity is dropped, so Update returns early and nothing goes on to
            // read monsterCfg_.
            bossEntity_ = null;
            return;
        }
        createBloodMarkIcon().Forget();
        if (labBossName_)
            labBossName_!.text = monsterCfg_!.Name;
        foreach (var part in (ReadOnlySpan<Component?>)[img_rainbow_, img_break_bg_, img_lock_blood_, img_blood_fury_, node_fury_, img_blood_lock_, img_icon_talent_, node_hate_, lab_blood_num_])
            part.Show(false);
        stopChanting();
        setBossHeadIcon(bossUuid);
        ZWorld.Instance.RegWorldEvent(EEventLocalType.BossSkillProgress, eventHandler_);
        ZWorld.Instance.RegWorldEvent(EEventLocalType.BossRankRefreshed, monsterIconRefreshHandler_);
        if (BuffListManager is { } buffs)
            buffs.InitEnityUuid(bossUuid, bossEntity_);
    }

    public void ResetParams()
    {
        if (!isInit_)
            return;
        clearBloodMarkObj();
        // At shutdown the world may go first, and then there are no events to leave.
        if (ZWorld.IsCreated)
        {
            ZWorld.Instance.UnregWorldEvent(EEventLocalType.BossSkillProgress, eventHandler_);
            ZWorld.Instance.UnregWorldEvent(EEventLocalType.BossRankRefreshed, monsterIconRefreshHandler_);
        }
        stopChanting();
        (bossEntity_, isInit_, BossUuid) = (null, false, None);
        (lastCanLessHp_, lastHpPercent_, lastEHudTalentTag, lastInOverdrive_, lastHatedJob_) = (None, None, None, None, None);
        ResetGuard();
    }

    /// <summary>
    /// The order matters: lastCanLessHp_ is brought up to date before refreshUnBreakProgress relies
    /// on it, and updateFlickerValue comes last because it needs the start values taken there.
    /// </summary>
    protected override void Update()
    {
        // The entity's object serves somebody else once the boss is gone, and a boss that comes back is another one.
        if (bossEntity_ != null && bossEntity_.Uuid != BossUuid && ZEntityMgr.Instance.GetEntity(BossUuid) != null)
            InitComponent(BossUuid);
        if (bossEntity_ is not { } boss || boss.Uuid != BossUuid)
            return;
        refreshBossBlood();
        img_vulnerability_.Show(false);
        if (Changed(ref lastEHudTalentTag, boss.GetAttr<int>(EAttrLocalType.EHudTalentTag)))
            setTalentTag();
        if (Changed(ref lastInOverdrive_, boss.GetAttr<int>(EAttrType.AttrInOverdrive)))
            refreshFuryPerformance();
        if (Changed(ref lastCanLessHp_, boss.GetAttr<int>(EAttrType.AttrCanLessenHP)))
            setBloodLock();
        setHateList();
        refreshUnBreakProgress();
        if (isStartUnBreakUpdate && lastCanLessHp_ == 0)
            updateFlickerValue();
    }

    protected override void OnDestroy() => UnInit();

    /// <summary>
    /// Stores the new value as it answers, so a change is reported once, and the methods called
    /// next can read the stored value.
    /// </summary>
    static bool Changed(ref int known, int now)
    {
        if (known == now)
            return false;
        known = now;
        return true;
    }

    void setBossHeadIcon(long uuid)
    {
        var rank = uuid == BossUuid ? bossEntity_?.GetAttr<int>(EAttrLocalType.MonsterRank) ?? 0 : 0;
        var isRanked = rank != 0 && SeasonRankTableBase.Rows.TryGetValue(rank, out _);
        img_icon_boss_.Show(isRanked);
        if (isRanked && img_icon_boss_ && SeasonRankTableBase.Rows.TryGetValue(rank, out var row))
            img_icon_boss_!.SetImage(row.IconMonster);
    }

    void refreshBossBlood()
    {
        if (BossBloodUtil.ConversionBloodLogicDataToViewData(bossEntity_) is not { } bar)
            return;
        // The layers get the same fill; only the one that matches the stage, 1 to 3, is told to
        // animate.
        SetFilled(img_little_blood_, bar.Blood, bar.Stage == 1);
        SetFilled(img_big_blood_, bar.Blood, bar.Stage == 2);
        SetFilled(img_top_blood_, bar.Blood, bar.Stage == 3);
        SetFilled(addBlood_img_, bar.Blood, false);
        // Rainbow is health and shield over the maximum, so the layer hidden by InitComponent
        // comes back as soon as either is left.
        if (bar.Rainbow > 0)
            img_rainbow_.Show(true);
        SetFilled(img_bar_shield_, bar.Rainbow, false);
        SetFilled(img_rainbow_, bar.Shield, false);
        // This is a mark to compare with, not the value of the pass before: it is taken on the
        // first pass and whenever the bar is full. From 0.9, a drop to 0.8 plays the animation;
        // the next pass without a change has stage 0 and does not.
        if (Mathf.Approximately(bar.Blood, 1) || Mathf.Approximately(lastHpPercent_, None))
            lastHpPercent_ = bar.Blood;
        if (lastHpPercent_ > bar.Blood && bar.Stage != 0 && anim_)
            anim_!.PlayOnce(Struck);

        static void SetFilled(ZImageClipAnim? image, float fill, bool isAnimated)
        {
            if (image)
                image!.SetFilled(fill, isAnimated);
        }
    }

    void setTalentTag()
    {
        img_icon_talent_.Show(lastEHudTalentTag > 0);
        // Tag 3 looks up talent_3; when the cache has no such text, the picture before it stays.
        if (img_icon_talent_ && tmplet_cache_ && tmplet_cache_!.GetString($"talent_{lastEHudTalentTag}") is { Length: > 0 } sign)
            img_icon_talent_!.SetImage(sign);
    }

    void refreshFuryPerformance()
    {
        // Only 1 counts as fury; any other value hides it.
        var isFurious = lastInOverdrive_ == 1;
        img_blood_fury_.Show(isFurious);
        node_fury_.Show(isFurious);
        if (effect_)
            effect_!.SetEffectGoVisible(isFurious);
    }
}
