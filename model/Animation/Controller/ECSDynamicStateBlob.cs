/*
 * Builds one animation state in memory from a hash, a fade, a loop flag and clip names, so that
 * ECSAnimState.Play can play it without a template. Init checks its input, frees what this copy
 * held, builds the blob and points Transition into it. Dispose gives the clips back and frees the
 * blob, so a Transition taken earlier may not be used after that.
 */
using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>A state that no template has, put together from clips. It holds on to them until it is disposed; copies share it.</summary>
public struct ECSDynamicStateBlob
{
    BlobRef<StateBlob> blobAsset_;

    public ECSAnimTransition Transition { get; private set; }

    public readonly bool IsValid => blobAsset_.IsCreated;

    /// <param name="thresholds">at which numbers each clip of a mix plays alone</param>
    /// <param name="clipNames">loaded ones, which go over to the state</param>
    public void Init(uint stateHash, float fadeDuration, bool isLooping, AnimationStateType motionType, ReadOnlySpan<Vector2> thresholds, IReadOnlyList<string> clipNames)
    {
        // The checks stand before Dispose, so a refused call leaves the present state and its
        // clips as they were. A hash of 0 is refused because ECSAnimTransition.stateHash returns 0
        // when there is no state.
        if (motionType == AnimationStateType.None || stateHash == 0)
            throw new ArgumentException("motionType == AnimationStateType.None ||  stateHash == 0");
        if (motionType == AnimationStateType.AnimationClip && clipNames.Count != 1)
            throw new ArgumentException($"motionType == AnimationStateType.AnimationClip && clipNames.Count({clipNames.Count}) != 1");
        // A mix needs one threshold for each clip and at least two of them: 3 clips with 3
        // thresholds pass, while 3 with 2, or 1 with 1, throw.
        if (motionType != AnimationStateType.AnimationClip && (thresholds.Length != clipNames.Count || thresholds.Length <= 1))
            throw new ArgumentException($"thresholds.Count({thresholds.Length}) != clipNames.Count({clipNames.Count}) || thresholds.Count <= 1");
        Dispose();
        using var builder = new BlobBuilder();
        ref var state = ref builder.Root<StateBlob>();
        (state.hash, state.fadeDuration, state.isLooping, state.speed, state.motion.type) = (stateHash, fadeDuration, isLooping, 1, motionType);
        if (motionType == AnimationStateType.AnimationClip)
            state.motion.clipName = clipNames[0];
        else
        {
            var children = builder.Allocate(ref state.motion.childMotions, clipNames.Count);
            for (var i = 0; i < children.Length; i++)
                children[i] = new() { position2D = thresholds[i], clipName = clipNames[i] };
        }
        blobAsset_ = builder.Build<StateBlob>();
        // The true marks the state as dynamic, so ECSAnimState.Play hands over the pointer itself
        // instead of looking for the hash among templates.
        Transition = new(ExternalBlobPtr<StateBlob>.Create(ref blobAsset_.Value), true, clipFadeDuration: 0);
    }

    public void Dispose()
    {
        if (IsValid)
        {
            // The clip names are read out of the blob, so the clips have to be released before it
            // is freed.
            ref var motion = ref blobAsset_.Value.motion;
            ECSModelResourceManager.ReleaseClip(FixedStringExtensions.CalculateHash128(motion.clipName));
            foreach (ref var child in motion.childMotions.AsSpan())
                ECSModelResourceManager.ReleaseClip(FixedStringExtensions.CalculateHash128(child.clipName));
            blobAsset_.Dispose();
        }
        // With this copy emptied, IsValid is false and another Dispose on it does nothing.
        this = default;
    }
}
