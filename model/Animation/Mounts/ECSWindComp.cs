/*
 * Plays one shared wind state on this body's part, blended by the model's wind parameters.
 * OnLoading takes the state registered under s_WindNameHash, or loads the clips and registers it.
 * PlayCurrentState needs that state and a ready crowd part, and does nothing without them.
 */
using DAraz;
using Orvex.ZAnim;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>The wind about a body of the crowd. All of them play one state.</summary>
public sealed class ECSWindComp() : WindCompBase(new CrowdMountTemplate())
{
    const float Fade = 0.2f;

    static readonly Hash128 s_WindNameHash = FixedStringExtensions.CalculateHash128("WindState");

    ZCancelSource? cancelSource_;
    ECSDynamicStateBlob windTrans_;
    ECSAnimState windState_;

    /// <summary>It only bends while it blows: to begin anew each time would keep it from ever getting on.</summary>
    public override void PlayCurrentState()
    {
        if (Ready is not ECSAnimController { ECSUid: not 0 and var part } || !windTrans_.IsValid)
            return;
        windState_.parameters = Model.GetModelAttrAnimWindParam();
        // Progress is null when the part is not playing the state; only then is it started,
        // otherwise just the parameters change.
        if (windState_.stateID != 0 && ECSModelResourceManager.GetStateProgress(part, (int)EAnimLayer.BaseLayer, windState_.stateID) != null)
            ECSModelResourceManager.SetAnimatorStateData(part, windState_.stateID, windState_.parameters);
        else
            windState_.Play(part, EAnimLayer.BaseLayer, -1);
    }

    protected override async VeltTask OnLoading()
    {
        var states = ECSDynamicStateManager.Instance;
        if (!states.TryGet(s_WindNameHash, out windTrans_))
        {
            // Gives back the source of an earlier load before renting another, so that none is
            // left behind.
            ZCancelSource.Return(ref cancelSource_);
            cancelSource_ = ZCancelSource.Rent();
            var clips = await ECSModelResourceManager.LoadBatchClips(s_WindAnimNames, cancelSource_, false);
            // Somebody else may have been quicker.
            if (states.TryGet(s_WindNameHash, out windTrans_))
                foreach (var clip in clips)
                    ECSModelResourceManager.ReleaseClip(clip);
            else
            {
                windTrans_.Init(EAnimBase.EIdle.ToStateHash(), Fade, true, AnimationStateType.BlendTree2DFreeformDirectional, s_WindThresholds, s_WindAnimNames);
                states.Register(s_WindNameHash, windTrans_);
            }
        }
        // The registered state is shared, but the parameters differ for each body, so each has an
        // animation state of its own.
        windState_ = ECSAnimState.CreateECSAnimState(windTrans_.Transition);
    }

    /// <summary>
    /// The shared state stays registered; only this body's hold on it and its cancel source are
    /// given up.
    /// </summary>
    protected override void OnUnload()
    {
        base.OnUnload();
        ZCancelSource.Return(ref cancelSource_);
        (windTrans_, windState_) = (default, default);
    }
}
