using Orvex.ZAnim;
using VeltEngine;
using VeltEngine.Playback;

namespace Orvex.ZGame;

// How fast time passes for the body: feet keep to the ground, and bodies far away move in larger steps.
partial class ZAnimController
{
    const float SlowestStep = 0.6f, FastestStep = 1.5f;

    /// <summary>Seconds over which the speed over ground is averaged, since the server's places come in steps.</summary>
    const float PaceTime = 0.15f;

    Vector3 lastPlace;
    float pace, speedRate_ = 1, updateDeltaTime_;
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
        var step = Transform.Position - lastPlace;
        lastPlace = Transform.Position;
        step.Y = 0;
        pace += (step.Length / Time.DeltaTime - pace) * (1 - MathF.Exp(-Time.DeltaTime / PaceTime));
        if (Base.State is { } playing && EntryOf(Base, (int)controllerState_.baseStateEnum) is { GroundSpeed: > 0 and var usual, Translation: { } transition } && ReferenceEquals(playing.Key, transition))
            playing.Speed = transition.Speed * Math.Clamp(pace / usual, SlowestStep, FastestStep);
    }

    void BeginPace() => (lastPlace, pace) = (Transform.Position, 0);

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
