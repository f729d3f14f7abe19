/*
 * Carries the switch, brightness, height and breath flag of the glow in a pooled record. Rent
 * overwrites all four fields, and CopyTo hands them to a clone.
 */
namespace Orvex.ZGame;

/// <summary>A glow that rises on a model while it runs.</summary>
public sealed class ModelRunningMatData : PooledValue<ModelRunningMatData>
{
    public bool IsOpen;
    public float Brightness;
    public float BrightHeight;
    public bool IsOpenBreath;

    public static ModelRunningMatData Rent(bool isOpen, float brightness, float brightHeight, bool isOpenBreath)
    {
        var data = Take();
        (data.IsOpen, data.Brightness, data.BrightHeight, data.IsOpenBreath) = (isOpen, brightness, brightHeight, isOpenBreath);
        return data;
    }

    /// <summary>
    /// Recycling switches the glow off in the record, so a reused one starts closed until Rent
    /// fills it.
    /// </summary>
    public override void OnRecycle() => (IsOpen, Brightness, BrightHeight, IsOpenBreath) = (false, 0, 0, false);

    protected override void CopyTo(ModelRunningMatData clone) =>
        (clone.IsOpen, clone.Brightness, clone.BrightHeight, clone.IsOpenBreath) = (IsOpen, Brightness, BrightHeight, IsOpenBreath);
}
