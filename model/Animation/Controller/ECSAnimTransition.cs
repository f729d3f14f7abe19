namespace Orvex.ZGame;

/// <summary>What a crowd body is to play: a state of its templates, one that was put together for it, or a bare clip.</summary>
public readonly record struct ECSAnimTransition(ExternalBlobPtr<StateBlob> statePtr, bool isDynamicState = false, ExternalBlobPtr<AnimationClipBlob> clipPtr = default, float clipFadeDuration = -1)
{
    public bool isValid => statePtr.IsCreated || clipPtr.IsCreated;
    public float length => statePtr.IsCreated ? statePtr.Value.length : clipPtr.IsCreated ? clipPtr.Value.length : 0;
    public bool isLooping => statePtr.IsCreated ? statePtr.Value.isLooping : clipPtr.IsCreated && clipPtr.Value.looped;
    public float fadeDuration => statePtr.IsCreated ? statePtr.Value.fadeDuration : clipFadeDuration;
    public float speed => statePtr.IsCreated ? statePtr.Value.speed : 1;
    public uint stateHash => statePtr.IsCreated ? statePtr.Value.hash : 0;
}
