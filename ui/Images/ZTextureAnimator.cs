/*
 * Plays a sequence of textures on the ZRawImage of the same object. SetAnimation picks the
 * sequence and starts it at frame 0; Update turns the time that has passed into whole frames, and
 * Show puts the texture up. Pausing stops only Update, so SkipToFrame works meanwhile.
 */
namespace Orvex.ZUi;

/// <summary>Plays rows of textures as small films.</summary>
public sealed partial class ZTextureAnimator : VeltBehaviour
{
    public List<AnimationSequence> AnimationSequences = [];

    [SerializeField] bool isLoop_;

    AnimationSequence? currentSequence_;
    ZRawImage? rawImage_;
    int currentFrame_;
    float timer_;
    bool isPaused_;

    public ZRawImage? RawImage => rawImage_ ? rawImage_ : rawImage_ = GetComponent<ZRawImage>();

    public void SetAnimation(string name)
    {
        var found = AnimationSequences.Find(sequence => sequence.name == name);
        // Update divides by the speed and by the number of pictures, so neither may be 0. On
        // refusal the current sequence goes on.
        if (found is not { textures.Length: > 0, framesPerSecond: > 0 })
        {
            EngineConsole.LogWarning(found == null ? "Animation sequence not found: " + name : $"Animation sequence {name} has no pictures or no speed.");
            return;
        }
        currentSequence_ = found;
        ResetAnimation();
    }

    public void PauseAnimation() => isPaused_ = true;

    public void ResumeAnimation() => isPaused_ = false;

    public void SkipToFrame(int frame)
    {
        if ((uint)frame < (uint)(currentSequence_?.textures.Length ?? 0))
            Show(frame);
    }

    public void ResetAnimation()
    {
        if (currentSequence_ == null)
            return;
        (isPaused_, timer_) = (false, 0);
        Show(0);
    }

    protected override void Update()
    {
        if (isPaused_ || currentSequence_ is not { } sequence)
            return;
        timer_ += Time.DeltaTime;
        // At 20 frames per second, 0.12 seconds give 2 steps, and 0.02 seconds stay in the timer
        // for the next call.
        var steps = (int)(timer_ * sequence.framesPerSecond);
        if (steps == 0)
            return;
        timer_ -= steps / sequence.framesPerSecond;
        var (next, count) = (currentFrame_ + steps, sequence.textures.Length);
        if (next >= count && !isLoop_)
            PauseAnimation();
        // Of 10 pictures, frame 8 plus 5 steps gives 13: a loop shows frame 3, otherwise the last
        // one, 9, stays.
        Show(isLoop_ ? next % count : Math.Min(next, count - 1));
    }

    void Show(int frame)
    {
        currentFrame_ = frame;
        if (RawImage is { } image)
            image.Texture = currentSequence_!.textures[frame];
    }
}
