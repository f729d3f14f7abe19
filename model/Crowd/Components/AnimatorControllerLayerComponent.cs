using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>One layer of what a body plays: a state, and during a change the next one.</summary>
public struct AnimatorControllerLayerComponent : IBufferElement, IEnableable
{
    public VersionedExternalBlobPtr<ControllerBlob> ctrlPtr;
    public int layerIndex;
    public float weight, speed;
    public RuntimeStateData srcState, dstState;

    /// <summary>How far the change is, from 0 to 1.</summary>
    public float transitionDuration;
}
