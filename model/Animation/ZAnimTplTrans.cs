using Orvex.ZAnim;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>The clip that shows a state of the whole body.</summary>
[Serializable]
public struct ZAnimTplTrans
{
    public EAnimBase State;
    public AnimationClip? Clip;

    /// <summary>The way over ground that the feet make in the clip, in metres a second; 0 where they make none.</summary>
    public float GroundSpeed;
}
