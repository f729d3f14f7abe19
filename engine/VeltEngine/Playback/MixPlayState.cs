/*
 * Keeps several child states at the same point of their rounds and samples them by share.
 * Subclasses call Change when their parameter moves, and the shares are found again at the next
 * Bind, Length or Sample. The children do not run on their own clocks: Sample hands them the time
 * of the mix.
 */
namespace VeltEngine.Playback;

/// <summary>Plays several states in step, each with the share that a parameter gives it.</summary>
public abstract class MixPlayState : PlayState
{
    PlayState?[] children = [];
    float[] weights = [];
    bool isChanged = true;

    /// <summary>It never shrinks.</summary>
    public int ChildCapacity
    {
        get => children.Length;
        set
        {
            if (value <= children.Length)
                return;
            Array.Resize(ref children, value);
            Array.Resize(ref weights, value);
        }
    }

    /// <summary>Some places may be empty.</summary>
    public IReadOnlyList<PlayState?> Children => children;

    /// <summary>The time of one round: that of the children, by their shares.</summary>
    public override float Length
    {
        get
        {
            Weigh();
            var length = 0f;
            // A child of 2 seconds at speed 2 counts as 1 second. Speed 0 would divide by zero, so
            // the plain length counts.
            for (var i = 0; i < children.Length; i++)
                if (children[i] is { } child && weights[i] > 0)
                    length += weights[i] * (child.Speed == 0 ? child.Length : child.Length / MathF.Abs(child.Speed));
            return length;
        }
    }

    /// <summary>
    /// One child that does not loop ends the looping of the whole; empty places do not matter.
    /// </summary>
    public override bool IsLooping => Array.TrueForAll(children, child => child is not { IsLooping: false });

    public void SetChild(int i, PlayState s)
    {
        ChildCapacity = i + 1;
        // The old child goes first, as its Leave empties the place. Attaching to a mix also stops
        // the new one, which gets its time and weight from here afterwards.
        children[i]?.AttachTo(null);
        s.AttachTo(this);
        children[i] = s;
        isChanged = true;
    }

    /// <summary>The shares have to be found anew.</summary>
    private protected void Change() => isChanged = true;

    private protected abstract void Weigh(Span<float> weights);

    internal override void Leave(PlayState s)
    {
        // The place stays empty and the others keep their index, since that ties them to their
        // thresholds.
        if (Array.IndexOf(children, s) is var place and >= 0)
            children[place] = null;
        isChanged = true;
    }

    internal override void Bind(Skeleton skeleton)
    {
        Weigh();
        foreach (var child in children)
            child?.Bind(skeleton);
    }

    internal override void Sample(PoseMixer mixer, float weight, bool isAdditive)
    {
        // Time becomes a part of a round, which suits children of any length: 0.1 of 2 seconds is
        // 0.05, and a child of 1 second moves on by 0.05 seconds.
        var passed = Length is > 0 and var length ? TakePassed() / length : 0;
        for (var i = 0; i < children.Length; i++)
            if (children[i] is { } child && weights[i] > 0)
            {
                child.Follow(NormalizedTime, passed);
                child.Sample(mixer, weight * weights[i], isAdditive);
            }
    }

    void Weigh()
    {
        if (!isChanged)
            return;
        isChanged = false;
        // Subclasses fill only as many shares as they have thresholds; children beyond those must
        // not keep old ones.
        Array.Clear(weights);
        Weigh(weights);
        for (var i = 0; i < children.Length; i++)
            if (children[i] is { } child)
                child.Weight = weights[i];
    }
}
