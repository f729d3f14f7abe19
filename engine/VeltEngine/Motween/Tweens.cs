namespace VeltEngine.Motween;

/// <summary>Makes tweens and drives all that live. New ones play by themselves from the next tween step on.</summary>
public static class Tweens
{
    static readonly List<Tween> Living = [];

    public static EaseKind DefaultEase { get; set; } = EaseKind.OutQuad;

    /// <summary>Works on float, vectors of two to four numbers, and colours.</summary>
    public static Tween<T> To<T>(Func<T> get, Action<T> set, T end, float duration) => new(get, set, TweenForm<T>.Number.Read(end), TweenForm<T>.Number, duration);

    /// <summary>Blends Euler angles, so that a turn may go further than half around.</summary>
    public static Tween<Quaternion> Rotate(Func<Quaternion> get, Action<Quaternion> set, Vector3 eulerEnd, float duration) =>
        new(get, set, eulerEnd, TweenForm<Quaternion>.Angles, duration);

    /// <summary>Lets a text appear from its beginning.</summary>
    /// <param name="richText">Its tags are no characters.</param>
    /// <param name="scrambleChars">Only for <see cref="ScrambleMode.Custom"/>.</param>
    public static Tween Text(Action<string> set, string end, float duration, bool richText = true, ScrambleMode scramble = ScrambleMode.None, string? scrambleChars = null) =>
        new TextTween(set, end, duration, richText, scramble, scrambleChars);

    /// <summary>Kills the tweens with this target and gives their number.</summary>
    public static int Kill(object target)
    {
        var killed = 0;
        for (var i = 0; i < Living.Count; i++)
        {
            var tween = Living[i];
            if (!tween.IsActive || !Equals(tween.Target, target))
                continue;
            tween.Kill();
            killed++;
        }
        return killed;
    }

    /// <summary>Advances the tweens that are driven by hand.</summary>
    public static void ManualUpdate(float dt, float unscaledDt) => Advance(UpdateKind.Manual, dt, unscaledDt);

    internal static void Update() => Advance(UpdateKind.Normal, Time.DeltaTime, Time.UnscaledDeltaTime);
    internal static void Add(Tween tween) => Living.Add(tween);
    internal static void Clear() => Living.Clear();

    static void Advance(UpdateKind kind, float dt, float unscaledDt)
    {
        // Setters and callbacks may make and kill tweens: new ones wait for the next time.
        var present = Living.Count;
        for (var i = 0; i < present; i++)
            if (Living[i].UpdateKind == kind)
                Living[i].Advance(dt, unscaledDt);
        if (kind == UpdateKind.Normal)
            Living.RemoveAll(static tween => !tween.IsActive);
    }
}
