namespace Orvex.ZGame;

/// <summary>A state or bare clips, as a layer plays them.</summary>
public struct RuntimeStateData
{
    const int KeptIds = 512;

    static readonly SerialUID ids = new(KeptIds);

    /// <summary>0 for nothing.</summary>
    public uint stateID;

    /// <summary>How often it was played so far, and a share of the present time.</summary>
    public double normalizedDuration;
    public float normalizedEndTime;
    public float fadeDuration;

    /// <summary>Which part of the body; -1 for that of the layer.</summary>
    public int overrideAvatarMaskIndex;

    /// <summary>By which clips are mixed.</summary>
    public Vector2 parameters;
    public ExternalBlobPtr<StateBlob> statePtr;

    /// <summary>Those of a mix in the order of its parts.</summary>
    public FixedPtrArray256<AnimationClipBlob> clipPtrs;

    public readonly bool IsValid => stateID != 0;
    public readonly AnimationStateType type => statePtr.IsCreated ? statePtr.Value.motion.type : clipPtrs.Length > 0 ? AnimationStateType.AnimationClip : AnimationStateType.None;
    public readonly bool isLooping => statePtr.IsCreated ? statePtr.Value.isLooping : clipPtrs.Length > 0 && clipPtrs[0].Value.looped;

    public static RuntimeStateData Create() => new() { stateID = ids.GenUID(), normalizedEndTime = 1, overrideAvatarMaskIndex = -1 };

    public static RuntimeStateData Create(ExternalBlobPtr<StateBlob> statePtr) => Create() with { statePtr = statePtr };

    public static RuntimeStateData Create(ExternalBlobPtr<AnimationClipBlob> clipPtr)
    {
        var state = Create();
        state.clipPtrs.Add(clipPtr);
        return state;
    }

    /// <summary>The state is over, and its number may be given to another.</summary>
    public static void CacheUID(uint uid) => ids.CacheUID(uid);
}
