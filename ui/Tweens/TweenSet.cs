using Orvex.ZGame;
using VeltEngine.Motween;

namespace Orvex.ZUi;

/// <summary>The tweens of one target, which are played together.</summary>
public class TweenSet
{
    readonly List<ZTweenDataBase> zTweens_ = [];
    ZVeltEvent? onComplected_;

    public IReadOnlyList<ZTweenDataBase> Tweens => zTweens_;

    /// <summary>Raised once a play, when the last of them has come to its end.</summary>
    public ZVeltEvent OnComplected => onComplected_ ??= new();

    public void Add(ZTweenDataBase data, Scenode go, in TweenTiming timing)
    {
        zTweens_.Add(data);
        data.Init(go, timing, this);
        data.Tween!.OnComplete += AllComplectedCall;
    }

    public void Play() => Each(static tween => tween.Play());

    public void PlayForward() => Each(static tween => tween.PlayForward());

    public void PlayBackwards() => Each(static tween => tween.PlayBackwards());

    public void Restart() => Each(static tween => tween.Restart());

    public void Rewind() => Each(static tween => tween.Rewind());

    public void Pause() => Each(static tween => tween.Pause());

    public void Complete() => Each(static tween => tween.Complete());

    public bool IsPlaying()
    {
        foreach (var data in zTweens_)
            if (data.Tween is { IsPlaying: true })
                return true;
        return false;
    }

    public void ClearAll() => Rewind();

    /// <summary>Nothing plays any more, but it is still known which properties there were.</summary>
    public void Kill()
    {
        onComplected_?.RemoveAllListeners();
        foreach (var data in zTweens_)
            data.UnInit();
    }

    public void UnInit()
    {
        Kill();
        zTweens_.Clear();
    }

    /// <summary>Puts each property back to a state that was captured.</summary>
    public void Restoration(MotweenProviderRectData? saved)
    {
        if (saved == null)
            return;
        foreach (var data in zTweens_)
            data.Restoration(saved);
    }

    /// <summary>Tells of the end, if all have come to it.</summary>
    public void AllComplectedCall()
    {
        if (zTweens_.Count == 0)
            return;
        foreach (var data in zTweens_)
            if (data.Tween is not { IsComplete: true })
                return;
        onComplected_?.Invoke();
    }

    void Each(Action<Tween> operation)
    {
        // What hears of an end may close the view.
        for (var i = 0; i < zTweens_.Count; i++)
            if (zTweens_[i].Tween is { } tween)
                operation(tween);
    }
}
