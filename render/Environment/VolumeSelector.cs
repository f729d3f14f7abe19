/*
 * Keeps two volumes on one object and swaps their roles at each switch: the new one rises from
 * weight 0 while the old one sinks. Switch sets up the pair and the start time; Update moves the
 * weights until the time is over and then turns the old volume off. Prepare adds the second volume
 * when a switch first needs it.
 */
namespace Halvor.Rendering;

/// <summary>Fades an object's volume from one profile to another.</summary>
public sealed class VolumeSelector : VeltBehaviour
{
    const int Previous = -1;

    [SerializeField] VolumeProfile?[] Profiles = [];
    Volume? volume0_, volume1_;
    float priority_, crossTime_;
    double crossStart_ = -1;
    int curVolume_, lastIndex_ = -1, currentIndex_ = -1;

    /// <param name="path">From a root of the present scene.</param>
    public static void Switch(string path, int index, float time)
    {
        var names = path.Trim('/').Split('/', 2);
        var node = Array.Find(SceneManager.ActiveScene.Roots, root => root.Name == names[0])?.Transform;
        if (names.Length > 1)
            node = node?.Find(names[1]);
        node?.Scenode.GetComponent<VolumeSelector>()?.Switch(index, time);
    }

    /// <param name="index">-1 for the profile before.</param>
    public void Switch(int index, float time)
    {
        if (Profiles.Length == 0 || !Prepare())
            return;
        // After a switch from 0 to 2, calls with -1 lead to 0, then to 2 again. lastIndex_ may
        // itself be -1, which leads to a volume without a profile.
        if (index == Previous)
            index = lastIndex_;
        if (index < -1 || index >= Profiles.Length || index == currentIndex_)
            return;
        (lastIndex_, currentIndex_) = (currentIndex_, index);
        curVolume_ ^= 1;
        getVolume(false).Priority = priority_;
        // The extra 0.5 puts the rising volume above the sinking one without reaching a priority
        // one step higher.
        var shown = getVolume(true);
        (shown.Weight, shown.Priority, shown.Enabled) = (0, priority_ + 0.5f, true);
        shown.SharedProfile = index < 0 ? null : Profiles[index];
        (crossStart_, crossTime_) = (Time.NowDouble, time);
    }

    protected override void Update()
    {
        if (crossStart_ < 0)
            return;
        var elapsed = (float)(Time.NowDouble - crossStart_);
        var share = crossTime_ <= 0 ? 1 : Mathf.Clamp01(elapsed / crossTime_);
        // The old weight never rises: a fade broken off at 0.4 holds 0.4 until the new share
        // passes 0.6.
        Volume old = getVolume(false), shown = getVolume(true);
        (old.Weight, shown.Weight) = (MathF.Min(old.Weight, 1 - share), share);
        if (elapsed < crossTime_)
            return;
        (old.Weight, old.Enabled) = (0, false);
        crossStart_ = -1;
    }

    Volume getVolume(bool current) => current == (curVolume_ == 1) ? volume1_! : volume0_!;

    bool Prepare()
    {
        if (volume0_ is not null)
            return true;
        if (GetComponent<Volume>() is not { } own)
            return false;
        (volume0_, priority_, currentIndex_) = (own, own.Priority, Array.IndexOf(Profiles, own.SharedProfile));
        volume1_ = Scenode.AddComponent<Volume>();
        (volume1_.Enabled, volume1_.IsGlobal, volume1_.BlendDistance) = (false, own.IsGlobal, own.BlendDistance);
        return true;
    }
}
