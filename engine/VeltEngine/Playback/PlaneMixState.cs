/*
 * Holds the parameter and one point for each child of a mix over a plane. Setting either marks the
 * shares as outdated, and the subclass then decides how they are found.
 */
namespace VeltEngine.Playback;

/// <summary>A mix over two numbers.</summary>
public abstract class PlaneMixState : MixPlayState
{
    Vector2 parameter;
    Vector2[] thresholds = [];

    public Vector2 Parameter
    {
        get => parameter;
        set
        {
            if (!value.Equals(parameter))
                Change();
            parameter = value;
        }
    }

    /// <summary>Where each child has all.</summary>
    public Vector2[] Thresholds
    {
        get => thresholds;
        set
        {
            // Changing numbers inside the array goes unnoticed; it has to be set again.
            thresholds = value;
            Change();
        }
    }

    /// <summary>
    /// Thresholds without a child are cut off, so no weight is written past the end.
    /// </summary>
    private protected sealed override void Weigh(Span<float> weights) => Weigh(parameter, thresholds.AsSpan(0, Math.Min(thresholds.Length, weights.Length)), weights);

    private protected abstract void Weigh(Vector2 parameter, ReadOnlySpan<Vector2> thresholds, Span<float> weights);
}
