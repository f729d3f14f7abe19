/*
 * Shares a limited number of places per kind and grade among the effects on show. AddEffectDisplay
 * registers an item and grants it grades at once; UpdateGrades regularly measures every item
 * again, empties the counts and grants anew in order of weight. ChooseGrades picks a mask without
 * changing anything, while Grant stores it, counts it and tells the binder. Whatever Grant
 * counted, RemoveEffectDisplay must give back by the same conditions.
 */
using DAraz;
using DAraz.Pool;
using DAraz.Pool.Collections;
using Orvex.Util;
using Orvex.Utility.Quality;
using Orvex.ZGame;
using ZResource;

namespace Orvex.ZEffect;

// So many effects of a kind may show each grade. Who matters more, or is nearer, chooses first.
partial class ZEffectManager : IEffectLimits
{
    const float UPDATE_GRADE_INTERVAL = 2;
    const int GradeCount = (int)EEffectLod.ECount, LodTypeCount = 3;

    /// <summary>
    /// Rows go by EEffectLodType and columns by EEffectLod, lowest grade first. FollowDetail
    /// overwrites the ECommon row when the quality changes.
    /// </summary>
    readonly uint[,] effectGradeLimitCounts_ = new uint[LodTypeCount, GradeCount] { { 24, 20, 16, 12, 8 }, { 6, 6, 6, 6, 6 }, { 24, 20, 16, 12, 8 } };
    readonly uint[,] effectGradeCounts_ = new uint[LodTypeCount, GradeCount];
    readonly BinaryHeap<EffectDisplayItem> displayHeap_ = new(HeapType.MaxHeap);
    /// <summary>
    /// Set once grade 0 of a kind is full; ChooseGrades then gives further items of that kind
    /// nothing, unless they are exempt.
    /// </summary>
    readonly bool[] isPoolFull_ = new bool[LodTypeCount];
    ZDictionary<long, EffectDisplayItem>? displayDict_;
    double lastUpdateGradeTime_;
    readonly SoftEdges softEdges_ = new();

    /// <summary>Off while a cutscene has the camera: then everything shows.</summary>
    public static bool lodEnabled_ { get; set; } = true;

    /// <summary>Grades that don't show are switched off instead of hidden.</summary>
    public static bool IsDeActiveOnCloseGrade => QualityGradeSetting.IsLowMemory;

    public uint GetEffectGradeLimit(EEffectLod grade) => grade is >= 0 and < EEffectLod.ECount ? effectGradeLimitCounts_[0, (int)grade] : 0;

    public void SetEffectGradeLimit(EEffectLod grade, uint limit, EEffectLodType lodType)
    {
        if (grade is >= 0 and < EEffectLod.ECount)
            effectGradeLimitCounts_[(int)lodType, (int)grade] = limit;
    }

    void IEffectLimits.SetEffectGradeLimit(EEffectLod grade, uint limit) => SetEffectGradeLimit(grade, limit, EEffectLodType.ECommon);

    public bool TryGetEffectDisplay(long effectUid, out EffectDisplayItem? item)
    {
        item = null;
        return displayDict_?.TryGetValue(effectUid, out item) == true;
    }

    public uint GetGradeMask(long effectUid) => TryGetEffectDisplay(effectUid, out var item) ? item!.GradeMask : 0;

    /// <summary>Gives the grades that the effect may show.</summary>
    public uint AddEffectDisplay(ZEffect effect)
    {
        // Adding an effect again must not count it twice, so it keeps the mask it has.
        if (TryGetEffectDisplay(effect.Uid, out var known))
            return known!.GradeMask;
        var item = ZObjectPool<EffectDisplayItem>.Shared.Rent();
        displayDict_!.Add(effect.Uid, item);
        item.Effect = effect;
        // Distance has to be known before grades are chosen. With no player the effect's own place
        // is the centre, which makes the distance 0.
        Measure(item, ZEntityMgr.Instance.PlayerEnt is { } player ? player.GetAttrGoPosition() : item.Pos);
        // Effects of the player or a boss skip distances and limits but are still counted, so this
        // must be set before ChooseGrades.
        item.IgnoreLod = ZEntityMgr.Instance.GetEntity(effect.Context!.BelongUuid) is { } owner && (owner.IsPlayer || owner.IsBoss);
        Grant(item, ChooseGrades(item));
        return item.GradeMask;
    }

    /// <summary>For a binder that plays without an effect.</summary>
    public void AddEffectDisplay(EffectBinder_Runtime binder)
    {
        // A binder has no effect number, so it gets a fresh one as its key; removal finds it by
        // this Token.
        binder.Token = GenEffectUuid();
        var item = ZObjectPool<EffectDisplayItem>.Shared.Rent();
        displayDict_!.Add(binder.Token, item);
        item.Binder = binder;
        Grant(item, ChooseGrades(item));
    }

    public void RemoveEffectDisplay(EffectBinder_Runtime binder) => RemoveEffectDisplay(binder.Token);

    public void RemoveEffectDisplay(long uid)
    {
        if (!TryGetEffectDisplay(uid, out var item))
            return;
        // Mirrors Grant: places were counted for granted grades that have something to show, and
        // never for interface items.
        if (!item!.IgnoreLodAndPool && !item.IsCulled)
            for (var grade = 0; grade < GradeCount; grade++)
                if ((item.GradeMask & (1u << grade)) != 0 && !item.IsGradeEmpty(grade))
                    Leave((int)item.LodType, grade);
        displayDict_!.Remove(uid);
    }

    void InitBudget()
    {
        displayDict_ = ZDictionary<long, EffectDisplayItem>.Rent(256, true);
        relationLimitGradeDict_ = ZDictionary<EEffectRelation, EEffectLod>.Rent(8);
        displayHeap_.Init();
        lastUpdateGradeTime_ = 0;
        // Paired with UnInitBudget, which must run so that the listeners let go of this manager.
        QualityListeners.EffectDetail += FollowDetail;
        QualityListeners.EffectLimits = this;
    }

    void UnInitBudget()
    {
        QualityListeners.EffectDetail -= FollowDetail;
        QualityListeners.EffectLimits = null;
        // Gives up the depth copy and the shader keyword if they are still held.
        softEdges_.Update(false);
        ZDictionary<long, EffectDisplayItem>.Return(ref displayDict_);
        ZDictionary<EEffectRelation, EEffectLod>.Return(ref relationLimitGradeDict_);
        displayHeap_.UnInit();
        Array.Clear(isPoolFull_);
        Array.Clear(effectGradeCounts_);
    }

    void ClearBudget()
    {
        Array.Clear(isPoolFull_);
        lastUpdateGradeTime_ = 0;
        displayDict_!.Clear();
    }

    void FollowDetail(QualityEffectDetail detail)
    {
        softEdges_.Follow(detail);
        SetEffectGradeLimit(EEffectLod.EVeryLow, detail.effectVeryLowCount, EEffectLodType.ECommon);
        SetEffectGradeLimit(EEffectLod.ELow, detail.effectLowCount, EEffectLodType.ECommon);
        SetEffectGradeLimit(EEffectLod.EMedium, detail.effectMediumCount, EEffectLodType.ECommon);
        SetEffectGradeLimit(EEffectLod.EHigh, detail.effectHighCount, EEffectLodType.ECommon);
        SetEffectGradeLimit(EEffectLod.EVeryHigh, detail.effectVeryHighCount, EEffectLodType.ECommon);
    }

    /// <summary>Shares out all places anew.</summary>
    void UpdateGrades()
    {
        if (!lodEnabled_ || ZTimeUtils.FrameTime - lastUpdateGradeTime_ <= UPDATE_GRADE_INTERVAL)
            return;
        lastUpdateGradeTime_ = ZTimeUtils.FrameTime;
        var center = ZEntityMgr.Instance.PlayerEnt?.GetAttrGoPosition() ?? default;
        // Every item is weighed and pushed before the first is popped, since the heap can't name
        // the weightiest until it has them all.
        foreach (var (_, item) in displayDict_!)
        {
            Measure(item, center);
            displayHeap_.Push(item);
        }
        // Grant counts from nothing; left-over counts would charge the items for their old places
        // as well.
        Array.Clear(isPoolFull_);
        Array.Clear(effectGradeCounts_);
        while (displayHeap_.HeapSize > 0)
        {
            var item = displayHeap_.Pop();
            Grant(item, ChooseGrades(item));
            // An effect that had no grades before may not have been loaded; it starts now that it
            // may show something.
            if (item is { GradeMask: not 0, Effect: { LoadStatus: EEffectLoadStatus.ENone } waiting })
                waiting.LoadEffect();
        }
    }

    static void Measure(EffectDisplayItem item, Vector3 center)
    {
        item.Distance = Vector3.Distance(center, item.Pos);
        // An ordinary effect 35.7 m away weighs 10000 - 35 = 9965. A binder without an effect
        // starts from 0 and goes below it.
        item.Weight = EffectWeight.Of(item.Effect?.Context) - (int)item.Distance;
    }

    /// <summary>
    /// Sets the bits from grade 0 through the highest: 2 gives (1 &lt;&lt; 3) - 1 = 7.
    /// </summary>
    static uint UpTo(EEffectLod highest) => (1u << ((int)highest + 1)) - 1;

    uint ChooseGrades(EffectDisplayItem item)
    {
        var highest = item.MaxLod;
        if (item.IgnoreLodAndPool || item.IgnoreLod)
            return UpTo(highest);
        var type = (int)item.LodType;
        if (isPoolFull_[type] || item.TargetModel?.IsCulled == true)
            return 0;
        var distances = item.GradeDisArr;
        var mask = 0u;
        // Grades without a distance entry are not granted, so an item that has no distances gets
        // 0.
        for (var grade = 0; grade <= (int)highest && grade < distances.Length; grade++)
        {
            var limit = effectGradeLimitCounts_[type, grade];
            if (limit == 0 || item.Distance > distances[grade])
                continue;
            // A grade that is out of range or has limit 0 is skipped and higher ones are still
            // tried, but a full grade ends the search. With limits 24, 20, 16 and counts 20, 20, 3
            // the mask is 1: grade 2 has room but is not reached.
            if (effectGradeCounts_[type, grade] >= limit)
                break;
            mask |= 1u << grade;
        }
        return mask;
    }

    void Grant(EffectDisplayItem item, uint mask)
    {
        item.GradeMask = mask;
        if (item.IgnoreLodAndPool)
        {
            item.Binder?.UpdateGrades(mask);
            return;
        }
        // Stays culled when the mask is 0 or the granted grades are all empty, and then takes no
        // place.
        item.IsCulled = true;
        for (var grade = 0; grade < GradeCount; grade++)
            if ((mask & (1u << grade)) != 0 && !item.IsGradeEmpty(grade))
            {
                item.IsCulled = false;
                Enter((int)item.LodType, grade);
            }
        // With sharing switched off the binder shows everything up to its highest grade, while the
        // stored mask and the counts stay as chosen.
        item.Binder?.UpdateGrades(lodEnabled_ ? mask : UpTo(item.MaxLod));
    }

    void Enter(int type, int grade)
    {
        // Exempt items enter without regard to the limit, so the count can pass it; hence the
        // comparison by at least.
        if (++effectGradeCounts_[type, grade] >= effectGradeLimitCounts_[type, grade] && grade == 0)
            isPoolFull_[type] = true;
    }

    void Leave(int type, int grade)
    {
        // The counts are unsigned, and lowering 0 would wrap round to a huge number that fills the
        // grade.
        if (effectGradeCounts_[type, grade] == 0)
        {
            ZDebug.LogError("RemoveEffectDisplay:当前值={0}, lodType={1}, 下标={2}, 请检查！", 0, type, grade);
            return;
        }
        // If exempt items brought 26 to a limit of 24, one leaving makes 25 and the kind stays
        // full; it opens again at 23.
        if (--effectGradeCounts_[type, grade] < effectGradeLimitCounts_[type, grade] && grade == 0)
            isPoolFull_[type] = false;
    }
}
