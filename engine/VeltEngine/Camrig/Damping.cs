namespace VeltEngine.Camrig;

/// <summary>Follows a target with a delay that is the same at every frame rate.</summary>
static class Damping
{
    /// <summary>After the time of a damping one hundredth of an error is left.</summary>
    const float Rest = 4.605f;

    /// <summary>The share of an error that goes within the time.</summary>
    public static float Share(float damping, float deltaTime) => damping <= 0 ? 1 : 1 - MathF.Exp(-Rest * deltaTime / damping);

    /// <summary>The target moved evenly from one place to the other within the frame, and was followed all the while.</summary>
    public static float Follow(float at, float from, float to, float damping, float deltaTime)
    {
        if (damping <= 0)
            return to;
        if (deltaTime <= 0)
            return at;
        var rate = Rest / damping;
        var left = MathF.Exp(-rate * deltaTime);
        return to - ((from - at) * left + (to - from) / deltaTime / rate * (1 - left));
    }
}
