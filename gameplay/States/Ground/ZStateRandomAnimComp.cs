/*
 * Overrides the idle animation of an entity with clips drawn by weight from its NPC table row,
 * each followed by a pause. Init reads the pool once and starts or resumes a clip, Update runs the
 * clock and draws again, and UnInit takes a running override off. Clip and clock outlive UnInit,
 * so the next Init goes on where the state was left; OnDestroy clears them.
 */
using Halvor;
using Orvex.ZAnim;
using Zproto;

namespace Orvex.ZGame;

/// <summary>People who stand about do something now and then, and not the same twice in a row.</summary>
public sealed class ZStateRandomAnimComp : ZStateComponent
{
    readonly record struct Clip(string Name, float Cycles, float Weight);

    Clip[]? pool_;

    /// <summary>Seconds between two clips.</summary>
    float interval_;

    /// <summary>The last one; null before the first.</summary>
    string? clipName_;

    /// <summary>
    /// passedTime_ counts from the start of the clip, not from its end, so the next draw is due at
    /// animTime_ + interval_.
    /// </summary>
    float passedTime_, animTime_;

    bool IsPlaying => clipName_ != null && passedTime_ < animTime_;

    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        pool_ ??= ReadPool();
        if (pool_.Length == 0)
            return;
        if (clipName_ == null)
            Draw();
        else if (IsPlaying)
            Override(clipName_);
    }

    public override void UnInit(EActorState toState)
    {
        base.UnInit(toState);
        if (IsPlaying)
            Override("");
    }

    public override void Update(float deltaTime)
    {
        if (clipName_ == null)
            return;
        var wasPlaying = IsPlaying;
        passedTime_ += deltaTime;
        if (passedTime_ >= animTime_ + interval_)
            Draw();
        else if (wasPlaying && !IsPlaying)
            Override("");
    }

    public override void OnDestroy()
    {
        (pool_, clipName_) = (null, null);
        passedTime_ = animTime_ = 0;
        base.OnDestroy();
    }

    Clip[] ReadPool()
    {
        // Names and numbers are read by the same index, so a row whose arrays differ in length
        // counts as having no pool.
        if (!NpcTableBase.Rows.TryGetValue(Host.GetAttr<int>(EAttrType.AttrId), out var row, false) || row.IdlePoolInfo.Length != row.IdlePool.Length)
            return [];
        interval_ = row.IdlePoolInterval;
        var pool = new Clip[row.IdlePool.Length];
        for (var i = 0; i < pool.Length; i++)
            pool[i] = new(row.IdlePool[i], row.IdlePoolInfo[i][0], row.IdlePoolInfo[i][1]);
        return pool;
    }

    /// <summary>Chances follow the weights. Where none is left, the last clip plays.</summary>
    void Draw()
    {
        var chosen = pool_![^1];
        var sum = 0f;
        foreach (var clip in pool_)
        {
            var weight = clip.Name == clipName_ ? 0 : clip.Weight;
            sum += weight;
            // One pass is enough: each clip replaces the choice with the chance weight / sum so
            // far. With weights 1 and 3 the second wins in 3 of 4 draws.
            if (weight > 0 && System.Random.Shared.NextSingle() * sum < weight)
                chosen = clip;
        }
        clipName_ = chosen.Name;
        // Two cycles of a 1.5 s clip make 3 s; a count or length that is not above 0 counts as 1.
        var length = ZAnimClipManager.Instance.GetClipLength(clipName_);
        (passedTime_, animTime_) = (0, (chosen.Cycles > 0 ? chosen.Cycles : 1) * (length > 0 ? length : 1));
        Override(clipName_);
    }

    /// <param name="clip">"" for the usual one</param>
    void Override(string clip) => Host.SetAttr(EAttrModelType.EModelAnimOverrideByName, AnimBaseData.Rent(clip, EAnimBase.EIdle, -1));
}
