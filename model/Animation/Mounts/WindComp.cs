/*
 * Plays the wind as a mix of clips, chosen by direction in the plane of s_WindThresholds.
 * OnLoading fills the slots of clipTrans_ one by one, FindController puts that transition in the
 * idle place of the part's controller, and OnUnload gives the clips back.
 */
using DAraz;
using Orvex.ZAnim;
using VeltEngine;
using VeltEngine.Playback;

namespace Orvex.ZGame;

/// <summary>The wind about a body that is an object of the scene.</summary>
public sealed class WindComp() : WindCompBase(new SceneMountTemplate())
{
    readonly PlaneMixTransition clipTrans_ = new() { Kind = PlaneMixKind.Directional, Thresholds = s_WindThresholds, Animations = new AnimationClip?[s_WindAnimNames.Length] };
    ZCancelSource? cancelSource_;

    private protected override IAnimController? FindController()
    {
        var wind = ZAnimController.Find(Part, CurrentLod, null);
        // The idle transition that is already there goes first, so that the state EIdle plays the
        // wind mix.
        wind?.RemoveBaseTransition(EAnimBase.EIdle);
        wind?.AddBaseTransition(EAnimBase.EIdle, clipTrans_);
        return wind;
    }

    protected override async VeltTask OnLoading()
    {
        ReleaseClips();
        cancelSource_ = ZCancelSource.Rent();
        for (var i = 0; i < s_WindAnimNames.Length; i++)
            clipTrans_.Animations[i] = await ZAnimClipManager.Instance.LoadClip(s_WindAnimNames[i], cancelSource_);
    }

    protected override void OnUnload()
    {
        base.OnUnload();
        ReleaseClips();
    }

    void ReleaseClips()
    {
        ZCancelSource.Return(ref cancelSource_);
        foreach (ref var clip in clipTrans_.Animations.AsSpan())
        {
            ZAnimClipManager.Instance.ReleaseClip(clip);
            // An emptied slot keeps a second call, from OnLoading or OnUnload, from releasing the
            // same clip twice.
            clip = null;
        }
    }
}
