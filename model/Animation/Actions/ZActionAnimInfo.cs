/*
 * Works out how long an action lasts from the clip lengths that ZAnimClipManager gives. The
 * constructor probes the plain clip: if its length is about zero, the action counts as made of
 * parts. GetTotalTime then adds start, loop and end, as in 1 + 3 + 0.5 = 4.5 s; otherwise it uses
 * the plain clip.
 */
using Halvor;
using VeltEngine;

namespace Orvex.ZAnim;

/// <summary>How long an action takes: one clip, or one to begin, one that goes on and one to end.</summary>
public sealed class ZActionAnimInfo
{
    const int Woman = 2;

    public enum ClipType { None, Start, Loop, End }

    public bool IsLoop, IsMultiPart;
    public int ActionID;
    public string ShortAniName;
    public float totalTime_;

    public ZActionAnimInfo(ActionTableBase row)
    {
        (ActionID, ShortAniName) = (row.Id, row.ActionEffect);
        IsMultiPart = Mathf.Approximately(GetDefaultClipLength(1), 0);
    }

    public float GetTotalTime(int gender) => totalTime_ > 0 ? totalTime_
        : IsMultiPart ? GetStartAnimTime(gender) + GetLoopAnimTime(gender) + GetEndAnimTime(gender)
        : GetDefaultClipLength(gender);

    public float GetStartAnimTime(int gender) => getClipLength(gender, ClipType.Start);

    public float GetLoopAnimTime(int gender) => getClipLength(gender, ClipType.Loop);

    public float GetEndAnimTime(int gender) => getClipLength(gender, ClipType.End);

    public float GetDefaultClipLength(int gender)
    {
        var length = getClipLength(gender, ClipType.None);
        // A length that was found is also kept in totalTime_, which GetTotalTime returns before
        // anything else; a sum of parts is not kept.
        if (length > 0)
            totalTime_ = length;
        return length;
    }

    /// <summary>Who has no clip of the own gender takes the other's.</summary>
    float getClipLength(int gender, ClipType type)
    {
        var suffix = type switch
        {
            ClipType.Start => ZAnimActionPlayMgr.AnimNameSuffixStart,
            ClipType.Loop => ZAnimActionPlayMgr.AnimNameSuffixLoop,
            ClipType.End => ZAnimActionPlayMgr.AnimNameSuffixEnd,
            _ => "",
        };
        var (own, other) = (ZAnimActionPlayMgr.MaleAnimNamePrefix, ZAnimActionPlayMgr.FemaleAnimNamePrefix);
        if (gender == Woman)
            (own, other) = (other, own);
        // For gender 2 and the short name wave, the start clip is as_f_base_wave_start, then
        // as_m_base_wave_start. The parts fall back one by one, so an action may mix both.
        var length = LengthOf(own);
        return length != 0 ? length : LengthOf(other);

        float LengthOf(string prefix) => ZAnimClipManager.Instance.GetClipLength(prefix + ShortAniName + suffix);
    }
}
