namespace VeltEngine.Motween;

/// <summary>
/// Changes a value over time. Every call does nothing once the tween is killed, which happens by itself after the last loop
/// unless auto-kill is off.
/// </summary>
public abstract partial class Tween
{
    readonly float duration;
    float waited;
    double position;
    bool isStarted, isBackwards;

    private protected Tween(float duration)
    {
        this.duration = Math.Max(duration, 0);
        Tweens.Add(this);
    }

    public bool IsActive { get; private set; } = true;
    /// <summary>True during the delay too.</summary>
    public bool IsPlaying { get; private set; } = true;
    public bool IsComplete { get; private set; }

    /// <summary>1 is its own speed.</summary>
    public float TimeScale { get; set; } = 1;

    /// <summary>Called after the last loop.</summary>
    public Action? OnComplete { get; set; }
    public Action? OnKill { get; set; }

    double Length => duration == 0 ? 0 : loops < 0 ? double.PositiveInfinity : (double)duration * loops;

    /// <summary>Goes on in the direction the tween had.</summary>
    public void Play() => IsPlaying = IsActive && (!IsComplete || isBackwards);

    public void PlayForward()
    {
        isBackwards = false;
        Play();
    }

    public void PlayBackwards()
    {
        isBackwards = true;
        Play();
    }

    public void Pause() => IsPlaying = false;

    public void Restart(bool withDelay = true)
    {
        Rewind(withDelay);
        PlayForward();
    }

    /// <summary>Writes the start value again, if the tween ever started, and pauses.</summary>
    public void Rewind(bool withDelay = true)
    {
        if (!IsActive)
            return;
        IsPlaying = IsComplete = false;
        position = 0;
        waited = withDelay ? 0 : delay;
        if (isStarted)
            Write(0);
    }

    /// <summary>Jumps to the end of the last loop. An endless tween has none.</summary>
    public void Complete()
    {
        if (!IsActive || IsComplete || loops < 0)
            return;
        Start();
        Finish();
    }

    /// <summary>Leaves the value as it is, or completes the tween first.</summary>
    public void Kill(bool complete = false)
    {
        if (complete)
            Complete();
        if (!IsActive)
            return;
        IsActive = IsPlaying = false;
        OnKill?.Invoke();
    }

    private protected abstract void ReadStart();

    /// <summary>Writes the value at a part of the way, which may lie outside of 0 to 1.</summary>
    private protected abstract void Write(float progress);

    internal void Advance(float dt, float unscaledDt)
    {
        if (!IsPlaying)
            return;
        try
        {
            Advance((isUnscaled ? unscaledDt : dt) * TimeScale);
        }
        catch (Exception e)
        {
            EngineConsole.LogException(e, Target as VeltObject);
            EndFailed();
        }
    }

    /// <summary>It would fail again in every frame.</summary>
    void EndFailed()
    {
        try
        {
            Kill();
        }
        catch (Exception e)
        {
            EngineConsole.LogException(e, Target as VeltObject);
        }
    }

    void Advance(double dt)
    {
        if (isBackwards)
        {
            position = Math.Max(Math.Min(position, Length) - dt, 0);
            IsComplete = false;
            IsPlaying = position > 0;
        }
        else
        {
            if (waited < delay)
            {
                waited += (float)dt;
                if (waited < delay)
                    return;
                dt = waited - delay;
            }
            position += dt;
        }
        Start();
        if (position >= Length)
            Finish();
        else
            Write(ProgressAt(position));
    }

    void Start()
    {
        if (isStarted)
            return;
        ReadStart();
        isStarted = true;
    }

    void Finish()
    {
        position = Length;
        waited = delay;
        IsPlaying = false;
        IsComplete = true;
        Write(ProgressInLoop(Math.Max(loops, 1) - 1, duration));
        OnComplete?.Invoke();
        if (autoKill && IsComplete)
            Kill();
    }

    float ProgressAt(double position)
    {
        var loop = (int)(position / duration);
        return ProgressInLoop(loop, (float)(position - (double)loop * duration));
    }

    float ProgressInLoop(int loop, float time) => loopKind switch
    {
        LoopKind.Yoyo when loop % 2 == 1 => Ease(duration - time),
        LoopKind.Incremental => loop + Ease(time),
        _ => Ease(time),
    };

    float Ease(float time)
    {
        if (curve != null)
            return curve.Evaluate(duration > 0 ? time / duration : 1);
        return Eases.Evaluate(ease == EaseKind.Unset ? Tweens.DefaultEase : ease, time, duration, Eases.Overshoot, 0);
    }
}
