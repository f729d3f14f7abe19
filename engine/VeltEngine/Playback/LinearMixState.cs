namespace VeltEngine.Playback;

/// <summary>A mix along one number, as from walking to running.</summary>
public sealed class LinearMixState : MixPlayState
{
    float parameter;
    float[] thresholds = [];

    public float Parameter
    {
        get => parameter;
        set
        {
            if (value != parameter)
                Change();
            parameter = value;
        }
    }

    /// <summary>Where each child has all, in rising order.</summary>
    public float[] Thresholds
    {
        get => thresholds;
        set
        {
            thresholds = value;
            Change();
        }
    }

    private protected override void Weigh(Span<float> weights) => MixWeights.Linear(parameter, thresholds.AsSpan(0, Math.Min(thresholds.Length, weights.Length)), weights);
}
