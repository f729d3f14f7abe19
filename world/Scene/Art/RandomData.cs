using DAraz.Pool;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>How one thing moves by chance: a step to a new target, then a pause, and so on.</summary>
[Serializable]
public abstract class RandomData : IObjPooled
{
    /// <summary>Seconds that a step takes.</summary>
    public float totalTime = 0.05f;
    public bool alwaysLoop = true;
    /// <summary>Steps, unless they go on forever.</summary>
    public int loopTime = 2;
    /// <summary>Goes to its end after the last step.</summary>
    public bool endEnable;
    /// <summary>Least and longest pause.</summary>
    public Vector2 gapRange = new(0, 0.2f);

    float time, pause;
    int done;
    Phase phase;

    enum Phase { New, Waits, Steps, Ends, Rests }

    public void Apply(Transform thing, float seconds)
    {
        if (phase == Phase.New)
        {
            InitData(thing);
            phase = Phase.Waits;
        }
        if (phase == Phase.Waits && (pause -= seconds) <= 0)
            Begin();
        if (phase is not (Phase.Steps or Phase.Ends))
            return;
        if (time < totalTime)
        {
            Step(thing, seconds / totalTime);
            time += seconds;
            return;
        }
        if (phase == Phase.Ends)
        {
            phase = Phase.Rests;
            return;
        }
        // What a frame was too long for does not add up.
        Anchor(thing);
        (phase, pause) = (Phase.Waits, EngineRandom.Range(gapRange.X, gapRange.Y));
    }

    public virtual void OnRent() => (time, pause, done, phase) = (0, 0, 0, Phase.New);
    public void OnRecycle() { }
    public abstract void Recycle();

    protected abstract void InitData(Transform thing);
    /// <summary>Chooses where the next step leads.</summary>
    protected abstract void Choose();
    protected abstract void ChooseEnd();
    /// <summary>Goes a share of the step.</summary>
    protected abstract void Step(Transform thing, float share);
    protected abstract void Anchor(Transform thing);

    protected T CopyTo<T>(T other) where T : RandomData
    {
        (other.totalTime, other.alwaysLoop, other.loopTime, other.endEnable, other.gapRange) = (totalTime, alwaysLoop, loopTime, endEnable, gapRange);
        return other;
    }

    void Begin()
    {
        time = 0;
        if (alwaysLoop || done < loopTime)
        {
            done++;
            Choose();
            phase = Phase.Steps;
        }
        else if (endEnable)
        {
            ChooseEnd();
            phase = Phase.Ends;
        }
        else
            phase = Phase.Rests;
    }
}
