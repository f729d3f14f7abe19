using DAraz.Pool.Collections;
using Orvex.ZAnim;
using VeltEngine;
using VeltEngine.Playback;

namespace Orvex.ZGame;

/// <summary>
/// Plays the states of a body on the animator beside it, with fades between them. Several in a row follow each other; what has
/// ended gives way to the state that the body returns to. Steps keep pace with the ground.
/// </summary>
public sealed class ZAnimController : VeltBehaviour
{
    const float DefaultFade = 0.25f;
    const float SlowestStep = 0.6f, FastestStep = 1.5f;

    /// <summary>Seconds over which the speed over ground is averaged, since the server's places come in steps.</summary>
    const float PaceTime = 0.15f;

    [SerializeField] ZAnimTemplate? template_ = null;

    readonly Dictionary<EAnimBase, ZAnimTplTrans> baseTransDict_ = [];
    readonly Dictionary<EAnimBase, ClipPlayState> states = [];
    readonly Queue<(EAnimBase State, float NormalizedTime)> baseSeqQueue_ = new();
    AnimPlayer player = null!;
    Action onBaseStateEnd_ = null!;
    Vector3 lastPlace;
    float pace;
    bool stayLastFrame_;

    public EAnimBase DefaultState { get; set; } = EAnimBase.EIdle;

    /// <summary>What the body does now.</summary>
    public EAnimBase BaseState { get; private set; }

    /// <summary>How far that clip is; the whole part counts rounds.</summary>
    public float NormalizedTime => states.TryGetValue(BaseState, out var playing) ? playing.NormalizedTime : 0;

    /// <summary>The feet take the body forward in it.</summary>
    public bool IsStepping => baseTransDict_.TryGetValue(BaseState, out var transition) && transition.GroundSpeed > 0;

    public float Speed { get => player.Speed; set => player.Speed = value; }

    public bool Has(EAnimBase state) => baseTransDict_.ContainsKey(state);

    /// <param name="normalizedTime">Where it starts, as a share of its length; negative to go on where it is.</param>
    /// <param name="fadeDuration">Seconds; negative for the usual ones.</param>
    /// <param name="stayLastFrame">Holds its end.</param>
    public void PlayBaseState(EAnimBase state, float normalizedTime = -1, float fadeDuration = -1, bool stayLastFrame = false)
    {
        baseSeqQueue_.Clear();
        Play(state, normalizedTime, fadeDuration, stayLastFrame);
    }

    /// <summary>One after the other.</summary>
    public void PlayBaseStateSeq(ZList<EAnimBase> sequence, ZList<float> normalizedTimes, bool lastStayLastFrame)
    {
        baseSeqQueue_.Clear();
        for (var i = 1; i < sequence.Count; i++)
            baseSeqQueue_.Enqueue((sequence[i], i < normalizedTimes.Count ? normalizedTimes[i] : -1));
        Play(sequence[0], normalizedTimes.Count > 0 ? normalizedTimes[0] : -1, -1, lastStayLastFrame);
    }

    protected override void Awake()
    {
        onBaseStateEnd_ = OnBaseStateEnd;
        player = GetComponent<AnimPlayer>() ?? Scenode.AddComponent<AnimPlayer>();
        foreach (var transition in template_?.Base ?? [])
            if (transition.Clip)
                baseTransDict_[transition.State] = transition;
    }

    /// <summary>A body from the pool begins anew.</summary>
    protected override void OnEnable()
    {
        lastPlace = Transform.Position;
        pace = 0;
        PlayBaseState(DefaultState, 0, 0);
    }

    void Play(EAnimBase state, float normalizedTime, float fadeDuration, bool stayLastFrame)
    {
        if (!baseTransDict_.TryGetValue(state, out var transition))
        {
            // A body without the clip keeps its pose rather than freezing in a wrong one.
            if (state != DefaultState && baseSeqQueue_.TryDequeue(out var next))
                Play(next.State, next.NormalizedTime, fadeDuration, stayLastFrame);
            return;
        }
        if (!states.TryGetValue(state, out var playing))
            states.Add(state, playing = new() { Clip = transition.Clip, Key = state });
        var layer = player[0];
        var isNew = !ReferenceEquals(layer.Current, playing) || !playing.IsPlaying;
        BaseState = state;
        stayLastFrame_ = stayLastFrame;
        if (isNew)
            layer.Play(playing, fadeDuration >= 0 ? fadeDuration : DefaultFade);
        if (normalizedTime >= 0)
            playing.NormalizedTime = normalizedTime;
        else if (isNew && !playing.IsLooping)
            playing.Time = 0;
        playing.NormalizedEndTime = MathF.Floor(playing.NormalizedTime) + 1;
        playing.OnEnd = playing.IsLooping && baseSeqQueue_.Count == 0 || stayLastFrame && !playing.IsLooping && baseSeqQueue_.Count == 0 ? null : onBaseStateEnd_;
    }

    void OnBaseStateEnd()
    {
        if (baseSeqQueue_.TryDequeue(out var next))
            Play(next.State, next.NormalizedTime, -1, stayLastFrame_);
        else
            Play(DefaultState, -1, -1, false);
    }

    protected override void LateUpdate()
    {
        if (Time.DeltaTime <= 0)
            return;
        var step = Transform.Position - lastPlace;
        lastPlace = Transform.Position;
        step.Y = 0;
        pace += (step.Length / Time.DeltaTime - pace) * (1 - MathF.Exp(-Time.DeltaTime / PaceTime));
        if (states.TryGetValue(BaseState, out var playing) && baseTransDict_[BaseState].GroundSpeed is > 0 and var usual)
            playing.Speed = Math.Clamp(pace / usual, SlowestStep, FastestStep);
    }
}
