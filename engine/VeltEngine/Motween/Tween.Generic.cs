/*
 * Blends a value as up to four numbers: form turns what get returns into a Vector4, and each
 * blended Vector4 back into a value for set. The base class calls ReadStart before the first Write
 * and keeps start and end for replays, so a changed wanted value needs a new tween.
 */
namespace VeltEngine.Motween;

/// <summary>A tween of one kind of value, which it reads and writes through the functions it was given.</summary>
public sealed class Tween<T> : Tween
{
    readonly Func<T> get;
    readonly Action<T> set;
    readonly TweenForm<T> form;
    readonly Vector4 wanted;
    Vector4 start, end;
    bool snapping, alphaOnly;
    RotateMode rotateMode;

    internal Tween(Func<T> get, Action<T> set, Vector4 wanted, TweenForm<T> form, float duration) : base(duration) =>
        (this.get, this.set, this.wanted, this.form) = (get, set, wanted, form);

    /// <summary>Rounds all values.</summary>
    public Tween<T> Snapping(bool on = true)
    {
        snapping = on;
        return this;
    }

    /// <summary>Leaves red, green and blue of a colour alone.</summary>
    public Tween<T> AlphaOnly(bool on = true)
    {
        alphaOnly = on;
        return this;
    }

    public Tween<T> RotateMode(RotateMode m)
    {
        rotateMode = m;
        return this;
    }

    private protected override void ReadStart()
    {
        start = form.Read(get());
        end = IsRelative ? start + wanted : wanted;
        // Moves end to the equivalent angle nearest to start: from 350 to 10 the difference is 20,
        // so end becomes 370 and the blend doesn't run back through 180.
        if (typeof(T) == typeof(Quaternion) && rotateMode == Motween.RotateMode.Shortest)
            end = new(
                start.X + Mathf.DeltaAngle(start.X, end.X), start.Y + Mathf.DeltaAngle(start.Y, end.Y), start.Z + Mathf.DeltaAngle(start.Z, end.Z));
    }

    private protected override void Write(float progress)
    {
        // The adding modes apply a growing part of wanted to start and ignore end. Otherwise
        // progress 1 takes end itself, as the sum could miss it by a rounding error.
        var value = rotateMode >= Motween.RotateMode.WorldAxisAdd ? TurnedBy(wanted * progress) : progress == 1 ? end : start + (end - start) * progress;
        if (snapping)
            value = new(MathF.Round(value.X), MathF.Round(value.Y), MathF.Round(value.Z), MathF.Round(value.W));
        // The current value is read again in each step, so changes that others make to red, green
        // and blue meanwhile are kept.
        if (alphaOnly)
            value = form.Read(get()) with { W = value.W };
        set(form.Write(value));
    }

    Vector4 TurnedBy(Vector4 angles)
    {
        // The order of the product decides the axes: turn on the left works about the world's,
        // turn on the right about the object's own.
        var (from, turn) = (Quaternion.Euler((Vector3)start), Quaternion.Euler((Vector3)angles));
        return (rotateMode == Motween.RotateMode.WorldAxisAdd ? turn * from : from * turn).EulerAngles;
    }
}
