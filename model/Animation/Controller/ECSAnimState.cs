namespace Orvex.ZGame;

/// <summary>What a crowd body plays, and how.</summary>
public struct ECSAnimState
{
    /// <summary>The registry's number of this play; 0 before it is played.</summary>
    public uint stateID;
    public ECSAnimTransition transition;

    /// <summary>By which clips are mixed.</summary>
    public Vector2 parameters;

    /// <summary>Shares of its length; below 0 for the beginning.</summary>
    public float normalizedTime, normalizedEndTime;
    public float speed, weight;

    /// <summary>Which part of the body; -1 for that of the layer.</summary>
    public int overrideAvatarMask;
    public bool stayLastFrame;

    /// <summary>It begins anew when it is asked for again.</summary>
    public bool forceReplay;

    public readonly bool isValid => transition.isValid;
    public readonly float length => transition.length;
    public readonly bool isLooping => transition.isLooping;

    /// <summary>Seconds from its beginning.</summary>
    public float time
    {
        readonly get => normalizedTime < 0 ? 0 : length * normalizedTime;
        set => normalizedTime = length > 0 ? Math.Clamp(value / length, 0, 1) : 0;
    }

    public static ECSAnimState CreateECSAnimState(ECSAnimTransition transition) =>
        new() { transition = transition, normalizedTime = -1, normalizedEndTime = 1, speed = transition.speed, weight = 1, overrideAvatarMask = -1 };

    public readonly bool IsSame(in ECSAnimState other) => transition.statePtr == other.transition.statePtr && transition.clipPtr == other.transition.clipPtr;

    /// <param name="fadeTime">seconds; below 0 for the state's own</param>
    public void Play(uint ecsUID, EAnimLayer layer, float fadeTime)
    {
        var fade = fadeTime < 0 ? transition.fadeDuration : fadeTime;
        if (transition.isDynamicState)
            stateID = ECSModelResourceManager.PlayDynamicState(ecsUID, (int)layer, transition.statePtr, parameters, normalizedTime, fade, speed, weight, normalizedEndTime);
        else if (transition.statePtr.IsCreated)
            stateID = ECSModelResourceManager.PlayState(ecsUID, (int)layer, transition.stateHash, parameters, normalizedTime, fade, speed, weight, overrideAvatarMask, normalizedEndTime);
        else if (transition.clipPtr.IsCreated)
            stateID = ECSModelResourceManager.PlayClip(ecsUID, (int)layer, transition.clipPtr, fade, normalizedTime, speed, weight, overrideAvatarMask, normalizedEndTime);
    }
}
