using Orvex.ZAnim;
using VeltEngine;
using VeltEngine.Playback;

namespace Orvex.ZGame;

// How fast time passes for the body: feet keep to the ground, and bodies far away move in larger steps.
partial class ZAnimController
{
    GroundPace pace;
    float speedRate_ = 1, updateDeltaTime_;
    int diffFrameCount_, updateFrameCount_;

    /// <summary>The feet take the body forward.</summary>
    public bool IsStepping => controllerState_.baseStateEnum is var state and not EAnimBase.ENone && EntryOf(Base, (int)state) is { GroundSpeed: > 0 };

    /// <summary>How fast the body's clip plays just now.</summary>
    public float ClipSpeed => speed_ * (Base.State?.Speed ?? 1);

    /// <param name="frames">poses are made every so many frames, and every frame below 2</param>
    public void SetDiffUpdateFrameCount(int frames)
    {
        (diffFrameCount_, speedRate_) = (frames, 1);
        player.Speed = speed_;
        if (frames < 2)
            PauseGraph = persistTime_ >= 0;
    }

    protected override void Update()
    {
        if (diffFrameCount_ < 2 || persistTime_ >= 0)
            return;
        updateDeltaTime_ += Time.DeltaTime;
        if (updateFrameCount_++ % diffFrameCount_ != 0 || Time.DeltaTime <= 0)
        {
            PauseGraph = true;
            return;
        }
        speedRate_ = updateDeltaTime_ / Time.DeltaTime;
        updateDeltaTime_ = 0;
        PauseGraph = false;
        player.Speed = speedRate_ * speed_;
    }

    protected override void LateUpdate()
    {
        if (Time.DeltaTime <= 0)
            return;
        pace.Follow(Transform.Position, Time.DeltaTime);
        if (Base.State is { } playing && EntryOf(Base, (int)controllerState_.baseStateEnum) is { GroundSpeed: > 0 and var usual, Translation: { } transition } && ReferenceEquals(playing.Key, transition))
            playing.Speed = transition.Speed * pace.RateFor(usual);
    }

    void BeginPace() => pace = default;

    bool IsStep(AnimLayerPlay layer, PlayState state)
    {
        if (layer != Base)
            return false;
        foreach (var (_, entries) in layer.Transitions)
            foreach (var entry in entries)
                if (entry is { GroundSpeed: > 0, Translation: { } transition } && ReferenceEquals(transition, state.Key))
                    return true;
        return false;
    }
}
