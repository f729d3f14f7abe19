using VeltEngine.Timeline;

namespace VeltEngine.Camrig;

/// <summary>Knows the camera of a shot while that runs.</summary>
sealed class ShotBehaviour : PlayableBehaviour
{
    public CamrigShot Shot = null!;

    public CamrigCameraBase? Camera { get; private set; }

    // Not earlier: which camera a name stands for may change until then.
    public override void OnBehaviourPlay(Playable p, FrameInfo f) => Camera = Shot.VirtualCamera.Resolve(p.Graph.Resolver);
}
