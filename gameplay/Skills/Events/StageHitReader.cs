/*
 * Turns the text values of one stage event into a HitData. Read serves skills and buffs,
 * ReadBullet serves bullets; both rent a hit and run a chain of parsing steps that stops at the
 * first failure. The steps write straight into the rented hit, so a failed chain leaves it half
 * filled: it is then recycled and null is returned. Only a hit that passes the whole chain gets
 * its uuid and goes to the caller.
 */
using DAraz;

namespace Orvex.ZGame;

/// <summary>Makes a hit of a stage's event. A value that cannot be read is logged and costs the hit.</summary>
readonly struct StageHitReader(StageEventParams values, long ownerId, bool isBullet)
{
    /// <summary>Hits of skills and buffs.</summary>
    /// <param name="isMotion">the hit belongs to a motion and lasts as long as that says</param>
    /// <returns>null if the event strikes nobody or cannot be read</returns>
    public static HitData? Read(StageEventParams values, long skillEffectId, bool isMotion)
    {
        // An event whose damageAttrId is missing, unreadable or 0 is dropped before a hit is
        // rented, so nothing has to be recycled here.
        if (!StageEventParams.TryParse(values["damageAttrId"], out long damageAttrId) || damageAttrId == 0)
            return null;
        var reader = new StageHitReader(values, skillEffectId, false);
        var hit = HitData.Rent();
        // The brackets around the choice matter: without them Area and Force would belong to the
        // second branch alone, and a motion's hit would skip both.
        if ((isMotion ? reader.MotionTimes(hit) : reader.Times(hit) && reader.Push(hit)) && reader.Area(hit) && reader.Force(hit))
            return Fixed(hit);
        hit.Recycle();
        return null;
    }

    /// <summary>What a bullet's stage does to those it strikes. Where it strikes follows from the bullet.</summary>
    public static HitData? ReadBullet(StageEventParams values, long bulletId)
    {
        var reader = new StageHitReader(values, bulletId, true);
        var hit = HitData.Rent();
        // Neither times nor area nor eventId are read for a bullet; those fields keep what the
        // rented hit holds.
        if (reader.Get("stageIndex", ref hit.StageId) && reader.Force(hit))
            return Fixed(hit);
        hit.Recycle();
        return null;
    }

    static HitData Fixed(HitData hit)
    {
        hit.Uuid = HitData.GetFixedUuid();
        return hit;
    }

    bool Times(HitData hit)
    {
        // beginTime is taken as it is written, while the two intervals are written as frames and
        // converted.
        if (!(Get("beginTime", ref hit.BeginTime) && GetFrames("interval", ref hit.HitInterval) && Get("count", ref hit.DamageCount) && GetFrames("damageInterval", ref hit.DamageInterval)))
            return false;
        // A count of 0 or less becomes 1, so the end is still reckoned with one interval. Begin
        // 0.5, interval 0.2 and count 3 end at 1.1.
        hit.DamageCount = Math.Max(hit.DamageCount, 1);
        hit.EndTime = hit.BeginTime + hit.HitInterval * hit.DamageCount;
        return true;
    }

    bool MotionTimes(HitData hit)
    {
        (hit.DetectType, hit.MaxHitCount) = (EHitDetectType.EMotion, MostTargets());
        // Here begin and end are both written as frames, and the end is read instead of reckoned
        // from a count.
        return GetFrames("damageInterval", ref hit.DamageInterval) && GetFrames("damageBegin", ref hit.BeginTime) && GetFrames("damageEnd", ref hit.EndTime);
    }

    bool Push(HitData hit)
    {
        hit.MaxHitCount = MostTargets();
        // The weight counts only as a pair: with one of the two keys alone it is passed over
        // without an error.
        if (values.Has("damageWeightX") && values.Has("damageWeightY"))
        {
            if (!StageEventParams.TryParse(values["damageWeightX"], out float x) || !StageEventParams.TryParse(values["damageWeightY"], out float y))
            {
                ZDebug.LogError("[parseHit]parse DamageWeight failed with:x={0}, y={1}", values["damageWeightX"], values["damageWeightY"]);
                return false;
            }
            hit.DamageWeight = new(x, y);
        }
        return GetOptional("EDamageWeightRandType", ref hit.DamageWeightRandType) && GetOptional("offsetDir", ref hit.RotationOffsetY);
    }

    bool Area(HitData hit)
    {
        if (!Get("eventId", ref hit.EventId) || !Get("stageIndex", ref hit.StageId))
            return false;
        // Enum.TryParse takes numbers as well as names, even a number that no member has, so
        // success does not prove a named area.
        if (Enum.TryParse(values["EScene_Rect_Type"], out hit.HitArea) is false)
            return Refuse("EScene_Rect_Type");
        if (!StageEventParams.TryParse(values["offsetX"], out float x) || !StageEventParams.TryParse(values["offsetY"], out float y) || !StageEventParams.TryParse(values["offsetZ"], out float z))
        {
            ZDebug.LogError("[parseHit]parse offset failed with:x={0}, y={1}, z={2}", values["offsetX"], values["offsetY"], values["offsetZ"]);
            return false;
        }
        hit.Offset = new(x, y, z);
        // The three shape values must be there; the others may be missing and then keep what the
        // rented hit holds, but a value that is there and unreadable costs the hit. Afterwards the
        // ratios are cut to their outer limits: -0.2 and 1.5 become 0 and 1.
        if (!(Get("p1", ref hit.P1) && Get("p2", ref hit.P2) && Get("p3", ref hit.P3)
            && GetOptional("yMinRatio", ref hit.YMinRatio) && GetOptional("yMaxRatio", ref hit.YMaxRatio)
            && GetOptional("damagePosY", ref hit.DamagePosY) && GetOptional("damageWeightAngleY", ref hit.DamageWeightAngleY)
            && GetOptional("hitFleshyType", ref hit.HitFleshyType) && GetFlag("isInGround", ref hit.IsInGround)
            && GetFlag("isCanDodge", ref hit.IsCanDodge) && GetFlag("isPassiveIgnore", ref hit.IsPassiveIgnore)))
            return false;
        (hit.YMinRatio, hit.YMaxRatio) = (MathF.Max(hit.YMinRatio, 0), MathF.Min(hit.YMaxRatio, 1));
        return true;
    }

    bool Force(HitData hit) =>
        GetOptional("damageStrength", ref hit.DamageStrength) && GetOptional("stiffType", ref hit.StiffType) && GetOptional("stiffDirType", ref hit.StiffDirType);

    /// <summary>
    /// A count of 0 or less stands for no limit of its own and gives the global one.
    /// </summary>
    int MostTargets() => values.Int("maxHitCount", 0) is > 0 and var count ? count : HitData.GlobalMaxHitCount;

    bool Get<T>(string key, ref T field) where T : struct, ISpanParsable<T>
    {
        // The field is written only on success, so a refused value leaves it as it was.
        if (!StageEventParams.TryParse(values[key], out T value))
            return Refuse(key);
        field = value;
        return true;
    }

    bool GetOptional<T>(string key, ref T field) where T : struct, ISpanParsable<T> => !values.Has(key) || Get(key, ref field);

    /// <summary>
    /// bool.TryParse knows only True and False in any case of letters, so "1" is refused and costs
    /// the hit. Unlike Get, a failure also sets the field to false.
    /// </summary>
    bool GetFlag(string key, ref bool field) => !values.Has(key) || bool.TryParse(values[key], out field) || Refuse(key);

    /// <summary>Seconds that are written as frames of the logic.</summary>
    bool GetFrames(string key, ref float field)
    {
        if (!Get(key, ref field))
            return false;
        // The field is a float, so fractions survive: 15 frames at a rate of 30 give 0.5 seconds.
        field /= Core.GameContext.LogicFrameRate;
        return true;
    }

    bool Refuse(string key)
    {
        // The result is false in every case, so that a caller can return it or put it at the end
        // of a condition.
        ZDebug.LogError("[parseHit]parse " + key + " failed with:{0}, " + (isBullet ? "bulletId" : "skillEffectId") + "={1}", values[key], ownerId);
        return false;
    }
}
