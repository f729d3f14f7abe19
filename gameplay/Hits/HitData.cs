using DAraz.Pool;
using Halvor;
using Halvor.Table;
using Zproto;

namespace Orvex.ZGame;

/// <summary>One hit of a stage: when, how often, where and how hard it strikes.</summary>
public sealed class HitData : IObjPooled
{
    /// <summary>Below are the hits that come and go with bullets, above those of the data files.</summary>
    const long FirstFixedUuid = 1L << 62;

    static long incUuid_;
    static long fixedIncUuid_;

    public HitData() => OnRecycle();

    /// <summary>Under it the hits on each target are counted.</summary>
    public long Uuid;
    public EHitDetectType DetectType;
    public int EventId;
    public int StageId;

    /// <summary>Seconds of the stage.</summary>
    public float BeginTime;
    public float EndTime;

    /// <summary>Seconds between two tests that count.</summary>
    public float HitInterval;
    public int DamageCount;

    /// <summary>Seconds after which the same target can be struck again.</summary>
    public float DamageInterval;
    public EDamageAreaType HitArea;

    /// <summary>From the owner, as it looks.</summary>
    public Vector3 Offset;
    public float P1;
    public float P2;
    public float P3;
    public EPartDamageType PartDamageType;
    public int HitFleshyType;
    public bool IsInGround;
    public EHitType HitType;

    /// <summary>Between which heights of the target, in its own heights, a shot can strike.</summary>
    public float YMinRatio;
    public float YMaxRatio;

    /// <summary>How far the push goes sideways.</summary>
    public Vector2 DamageWeight;
    public short DamageWeightRandType;
    public float DamageWeightAngleY;
    public float DamagePosY;
    public bool IsPassiveIgnore;

    /// <summary>Degrees.</summary>
    public float RotationOffsetY;
    public bool IsCanDodge;
    public Vector3 TargetPos;

    /// <summary>Most targets of one test.</summary>
    public int MaxHitCount;
    public float DamageStrength;
    public int StiffType;
    public int StiffDirType;

    public static int GlobalMaxHitCount => ZGlobalMgr<Global>.Instance.MaxHitCount;

    public static HitData Rent() => ZObjectPool<HitData>.Shared.Rent();

    public static long GetUuid() => incUuid_ = incUuid_ >= FirstFixedUuid - 1 ? 1 : incUuid_ + 1;

    public static long GetFixedUuid() => fixedIncUuid_ = fixedIncUuid_ is 0 or long.MaxValue ? FirstFixedUuid + 1 : fixedIncUuid_ + 1;

    public override string ToString() => $"{EventId}={StageId}={BeginTime}={EndTime}={HitInterval}={DamageCount}";

    public void OnRent() { }

    public void OnRecycle()
    {
        (Uuid, DetectType, EventId, StageId, TargetPos) = (0, EHitDetectType.EDefault, 0, 0, default);
        BeginTime = EndTime = HitInterval = DamageInterval = 0;
        (HitArea, Offset, P1, P2, P3, RotationOffsetY) = (EDamageAreaType.DamageCube, default, 0, 0, 0, 0);
        (PartDamageType, HitFleshyType, IsInGround, HitType, YMinRatio, YMaxRatio) = (EPartDamageType.ESingle, 0, false, EHitType.HitTypeInHand, 0, 1);
        (DamageWeight, DamageWeightRandType, DamageWeightAngleY, DamagePosY) = (default, 0, 0, 0);
        (IsPassiveIgnore, IsCanDodge, DamageCount, MaxHitCount) = (false, true, 0, 0);
        (DamageStrength, StiffType, StiffDirType) = (0.5f, -1, (int)ZHitMgr.ESkillStiffDirType.Forward);
    }

    public void Recycle() => ZObjectPool<HitData>.Shared.Recycle(this);
}
