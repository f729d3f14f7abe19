namespace Sonvex;

/// <summary>What the game tells all sounds. Names that no bank knows are kept, since their bank may come later.</summary>
sealed class SoundValues
{
    /// <summary>Case matters: names that differ in it only are in use side by side.</summary>
    public readonly Dictionary<string, float> Parameters = [], Defaults = [];
    public readonly Dictionary<string, string> States = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>The sum of the curves with this target. One whose parameter has no value counts nothing.</summary>
    public float Sum(CurveData[] curves, CurveTarget target, Playing? playing = null)
    {
        var sum = 0f;
        foreach (var curve in curves)
            if (curve.Target == target && TryGet(curve.Parameter, playing, out var value))
                sum += curve.Evaluate(value);
        return sum;
    }

    /// <summary>The lowest value of the curves with this target.</summary>
    public float Lowest(CurveData[] curves, CurveTarget target, float highest, Playing playing)
    {
        foreach (var curve in curves)
            if (curve.Target == target && TryGet(curve.Parameter, playing, out var value))
                highest = Math.Min(highest, curve.Evaluate(value));
        return highest;
    }

    public void Clear()
    {
        Parameters.Clear();
        Defaults.Clear();
        States.Clear();
    }

    bool TryGet(string name, Playing? playing, out float value)
    {
        value = 0;
        return playing?.Parameters?.TryGetValue(name, out value) == true || Parameters.TryGetValue(name, out value) || Defaults.TryGetValue(name, out value);
    }
}
