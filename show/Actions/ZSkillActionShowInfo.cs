/*
 * Plays the animation of a skill's stage on the host and steers its speed. OnShow sets the base
 * speed and, for body records, lets Move choose the pose by the host's battle stage; OnUpdate then
 * changes the speed along the clip. OnStop sets the speed back to 1 and undoes the aiming count,
 * but takes no pose back. The four-argument Init supplies the aim parameter that some poses use.
 */
using Orvex.ZAnim;
using Zproto;

namespace Orvex.ZGame;

/// <summary>The body moves as a skill's stage wants it, faster and slower in its course.</summary>
public sealed class ZSkillActionShowInfo : ZShowInfo<ZSkillActionShowInfo, ActionData>
{
    const float WeaponFade = 0.2f;

    Vector2 param_;
    /// <summary>
    /// Set only when Move has raised the host's aiming count, so that OnStop lowers it just for
    /// those infos that raised it.
    /// </summary>
    bool isSetAimingAnim_;
    /// <summary>
    /// The record's scale for body moves and 1 for others; OnUpdate multiplies it into each speed
    /// step.
    /// </summary>
    float animSpeed_ = 1;

    public override bool IsForceInterrupt => true;

    /// <param name="param">how the body bends towards its aim</param>
    public void Init(ActionData data, long showId, int categoryId, Vector2 param)
    {
        param_ = param;
        Init(data, showId, categoryId);
    }

    protected override void OnShow()
    {
        var (share, host) = (Data.Share, Host!);
        var isBody = share.actionType == (int)EShowInfoActionType.EBody;
        animSpeed_ = isBody ? share.scale : 1;
        // Applies from the first moment, since OnUpdate leaves the speed alone when the record has
        // no times.
        host.SetAttrAnimResFactor(animSpeed_);
        if (share.actionType == (int)EShowInfoActionType.EWeapon)
            host.SetAttr(EAttrModelType.EModelAnimWeaponState, AnimWeaponData.Rent(Data.motion ?? "", share.isMainWeapon, WeaponFade, 0, false));
        if (!isBody)
            return;
        // Only whole-body moves change the hair; those of the upper layer leave it as it is.
        if (share.actionLayer == 0 && share.hasHairAction)
            foreach (var model in ZEntityHelper.GetModeListByBelongFlags(host, Data.BaseShare.modelBelongFlags))
                model.SetAttrHairOverrideAnim(share.hairMotion ?? "");
        // The stage is read once here, so a later change of stage does not change the pose of this
        // info.
        Move(host!, (EBattleStageType)host!.GetAttr<int>(EAttrLocalType.EBattleStageType));
    }

    protected override void OnUpdate(float deltaTime)
    {
        var (times, speeds) = (Data.Share.timeParams, Data.Share.speedParams);
        if (times is not { Length: > 0 })
            return;
        var factor = 1f;
        // The last time reached wins, so times must ascend. With times 0.2 and 0.5 and speeds 2
        // and 0.5, the factor is 1 at 0.1, 2 at 0.3 and 0.5 at 0.6. Times without a matching speed
        // are ignored.
        for (var i = 0; i < times.Length && i < (speeds?.Length ?? 0) && ClipTime >= times[i]; i++)
            factor = speeds![i];
        // A factor of 2 on a scale of 1.5 gives a speed of 3.
        Host!.SetAttrAnimResFactor(factor * animSpeed_);
    }

    protected override void OnStop()
    {
        var host = Host!;
        host.SetAttrAnimResFactor(1);
        // Overlapping aims each count one: with two of them the number goes from 2 to 1 and then
        // to 0, and never below.
        if (isSetAimingAnim_)
            host.SetAttr(EAttrLocalType.EPlayAimingAnimCnt, Math.Max(0, host.GetAttr<int>(EAttrLocalType.EPlayAimingAnimCnt) - 1));
    }

    public override void OnRecycle()
    {
        // A reused info must not lower a count it did not raise, nor keep the last skill's speed.
        base.OnRecycle();
        (param_, isSetAimingAnim_, animSpeed_) = (default, false, 1);
    }

    /// <summary>
    /// The order of the cases matters, as the guarded ones come before the general one of the same
    /// stage. Stages not listed set no pose, nor does aim shooting by a host that is no monster.
    /// </summary>
    void Move(ZEntity host, EBattleStageType stage)
    {
        var flags = (EAttrSyncType)Data.BaseShare.modelBelongFlags;
        switch (stage)
        {
            case EBattleStageType.ENone when Data.Share.actionLayer != 0:
                host.SetAttrAnimUpper(AnimUpperData.Rent(Data.motion ?? "", -1, 0), flags);
                break;
            case EBattleStageType.ENone:
                host.SetAttrAnimBase(Clip(), flags);
                break;
            // Whoever is not a character aims with the monster's pose, whatever layer or clip the
            // record names.
            case EBattleStageType.EAiming when host.EntType != EEntityType.EntChar:
                host.SetAttrAnimUpper(AnimUpperData.Rent(EAnimUpper.EMonsterAim, -1, param_));
                break;
            case EBattleStageType.EAiming when Data.Share.actionLayer != 0:
                host.SetAttrAnimUpper(AnimUpperData.Rent(Data.motion ?? "", -1, 0));
                break;
            case EBattleStageType.EAiming:
                // Only the whole-body aim of a character is counted; the two cases above leave the
                // number alone.
                isSetAimingAnim_ = true;
                host.SetAttr(EAttrLocalType.EPlayAimingAnimCnt, host.GetAttr<int>(EAttrLocalType.EPlayAimingAnimCnt) + 1);
                host.SetAttrAnimBase(Clip());
                break;
            case EBattleStageType.EAimShooting when host.EntType == EEntityType.EntMonster:
                host.SetAttrAnimUpper(AnimUpperData.Rent(EAnimUpper.EMonsterAimAttack, -1, param_));
                break;
            case EBattleStageType.EBossRotInplace:
                host.SetAttrAnimBase(AnimBaseData.Rent(EAnimBase.ERot, -1, param_, -1, true));
                break;
            case EBattleStageType.EBossRotJump:
                host.SetAttrAnimBase(AnimBaseData.Rent(EAnimBase.EJumpRot, -1, param_, -1, true));
                break;
        }
    }

    /// <summary>
    /// The last argument is where ZActionShowInfo passes keepAnimOnStop; here it is true for each
    /// clip.
    /// </summary>
    AnimBaseData Clip() => AnimBaseData.Rent(Data.motion ?? "", -1, 0, Data.Share.isBlendable, true);
}
