using VeltEngine;
using VeltEngine.Playback;

namespace Orvex.ZGame;

/// <summary>A clip, or a mix of some; only one of them is given.</summary>
[Serializable]
public sealed class ZAnimTplTrans
{
    [SerializeField] ClipTransition? transClip_;
    [SerializeField] LinearMixTransition? transLinear_;
    [SerializeField] PlaneMixTransition? trans2D_;

    /// <summary>The way over ground that the feet make, in metres a second; 0 where they make none.</summary>
    public float GroundSpeed;

    public ZAnimTplTrans() { }

    public ZAnimTplTrans(PlayTransition? transition) =>
        (transClip_, transLinear_, trans2D_) = (transition as ClipTransition, transition as LinearMixTransition, transition as PlaneMixTransition);

    public PlayTransition? Translation => transClip_ ?? (PlayTransition?)transLinear_ ?? trans2D_;
}
