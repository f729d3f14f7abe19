/*
 * Wraps one or two AnimObjData records, which it owns, and tells by AnimWeaponType which of them
 * are filled. The first Rent fills one side; the second builds on it for the main weapon, adds the
 * other clip and sets EBoth. OnRecycle gives the clips back to their pool along with the record.
 */
namespace Orvex.ZGame;

/// <summary>The clips of the two weapons; either may be missing.</summary>
public sealed class AnimWeaponData : PooledValue<AnimWeaponData>
{
    public AnimObjData? MainWeaponData;
    public AnimObjData? SubWeaponData;
    public EAnimWeaponType AnimWeaponType;

    public static AnimWeaponData Rent(string clipName, bool main, float fadeDuration, float normalizedTime, bool stayLastFrame)
    {
        var data = Take();
        var clip = AnimObjData.Rent(clipName, fadeDuration, normalizedTime, stayLastFrame);
        if (main)
            data.MainWeaponData = clip;
        else
            data.SubWeaponData = clip;
        data.AnimWeaponType = main ? EAnimWeaponType.EMain : EAnimWeaponType.ESub;
        return data;
    }

    public static AnimWeaponData Rent(
        string clipName, string clipNameSub, float fadeDuration, float normalizedTime, bool stayLastFrame,
        float fadeDurationSub, float normalizedTimeSub, bool stayLastFrameSub)
    {
        var data = Rent(clipName, true, fadeDuration, normalizedTime, stayLastFrame);
        data.SubWeaponData = AnimObjData.Rent(clipNameSub, fadeDurationSub, normalizedTimeSub, stayLastFrameSub);
        data.AnimWeaponType = EAnimWeaponType.EBoth;
        return data;
    }

    public override void OnRecycle()
    {
        AnimObjData.Return(ref MainWeaponData);
        AnimObjData.Return(ref SubWeaponData);
        AnimWeaponType = EAnimWeaponType.EMain;
    }

    /// <summary>
    /// Clips are cloned, not shared: with a shared one, recycling both records would return the
    /// same clip to the pool twice. A missing clip stays null.
    /// </summary>
    protected override void CopyTo(AnimWeaponData clone) =>
        (clone.MainWeaponData, clone.SubWeaponData, clone.AnimWeaponType) = (MainWeaponData?.Clone(), SubWeaponData?.Clone(), AnimWeaponType);
}
