using Zproto;

namespace Orvex.ZGame;

// Which step of each kind of jump the player is at.
partial class ZParkourDataMgr
{
    const int NoStep = -1;

    /// <summary>The shortest chain of five jumps.</summary>
    const int FewestOfFive = 2;

    readonly Dictionary<EJumpType, int> jumpStepCache_ = [];
    readonly Dictionary<EJumpType, double> jumpTimeCache_ = [];

    public int GetJumpStep(EJumpType jumpType) => jumpStepCache_.GetValueOrDefault(jumpType);

    /// <summary>Only chains are remembered.</summary>
    public void SetJumpStepCache(EJumpType jumpType, int step)
    {
        if (jumpStepCache_.ContainsKey(jumpType))
            jumpStepCache_[jumpType] = step;
    }

    public void ClearStepCache() =>
        jumpStepCache_[EJumpType.EDefault] = jumpStepCache_[EJumpType.EFallen] = jumpStepCache_[EJumpType.EFive] = jumpStepCache_[EJumpType.EKickWall] = NoStep;

    public bool CheckJumpStepValid(EJumpType jumpType, int step, int maxStep) => step >= 0 && step < maxStep;

    /// <summary>After the last comes the first.</summary>
    public int TryGetNextJumpStep(EJumpType jumpType, int curStep, int maxStep) =>
        jumpTypeDict_.ContainsKey(jumpType) && curStep + 1 < maxStep ? curStep + 1 : 0;

    /// <summary>How many steps the entity may chain.</summary>
    public int GetMaxJumpStep(ZEntity entity, EJumpType jumpType)
    {
        if (!ZParkourDataUtil.TryGetJumpConfig(entity, jumpType, out var config))
            return 0;
        return jumpType != EJumpType.EFive ? config.StepCount
            : Math.Max(Math.Min(entity.GetAttr<int>(EAttrType.AttrJumpExCount) + FewestOfFive, config.StepCount), FewestOfFive);
    }

    /// <summary>Seconds until the step may be followed by the next; an ordinary jump doesn't wait.</summary>
    public float GetJumpBreakTime(EJumpType jumpType, int step) =>
        jumpType != EJumpType.EDefault && TryGetJumpConfig(jumpType, out var config) ? config.GetBreakTime(step) : 0;

    /// <summary>When the current step of this kind began, in frame time.</summary>
    public double GetJumpTime(EJumpType jumpType) => jumpTimeCache_.GetValueOrDefault(jumpType);

    public void SetJumpTime(EJumpType jumpType, double time) => jumpTimeCache_[jumpType] = time;
}
