/*
 * Makes the bowstrings among the host's weapon effects follow a bone while the show lasts. OnShow
 * binds the bone at BindMountPoint and hands each ZWeaponBowstringMono a function that reads it.
 * OnStop resets those strings and empties lists and binder for the next show.
 */
namespace Orvex.ZGame;

/// <summary>The host's hand draws the string of its bow.</summary>
public sealed class ZBowstringShowInfo : ZShowInfo<ZBowstringShowInfo, BowstringData>
{
    /// <summary>
    /// Made once, so that no show needs a new delegate.
    /// </summary>
    readonly Func<Vector3> getBowstringPosFunc_;
    readonly List<ZEffect.ZEffect> effectList_ = [];
    readonly List<ZWeaponBowstringMono> strings_ = [];
    BoneTransformBinder bowstringTrans_;

    public ZBowstringShowInfo() => getBowstringPosFunc_ = getBowstringPos;

    protected override void OnShow()
    {
        if (Host?.Model is not { } model)
            return;
        model.GetZModelComp<WeaponEffectComp>()?.GetWeaponEffectList(effectList_);
        model.ModelGoComp?.TryBindTransform(Data.Share.BindMountPoint, ref bowstringTrans_);
        foreach (var effect in effectList_)
            if (effect.GetGo()?.GetComponent<ZWeaponBowstringMono>() is { } bow)
            {
                bow.SetSyncPosition(getBowstringPosFunc_);
                strings_.Add(bow);
            }
    }

    protected override void OnStop()
    {
        // A string may be destroyed before the show stops, hence the test.
        foreach (var bow in strings_)
            if (bow)
                bow.Reset();
        strings_.Clear();
        effectList_.Clear();
        bowstringTrans_.Unbind();
    }

    /// <summary>
    /// Without a bone to read, the string gets the zero vector.
    /// </summary>
    Vector3 getBowstringPos() => bowstringTrans_.TryGetPosition(out var hand) ? hand : default;
}
