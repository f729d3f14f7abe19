namespace Halvor.Rendering;

/// <summary>Tables that turn the colours of the scene into those of the picture; the environment fades from one to the next.</summary>
public sealed class ZColorGradingVolume : VolumeComponent, IVolumeComponent
{
    /// <summary>A scene is played that makes a table of its own from the other volumes.</summary>
    public BoolParameter Cutscene = new(false);
    public ClampedFloatParameter GreyScale = new(0, 0, 1);
    public TextureParameter CombineLut_PC = new(null), CurrentLut = new(null), TargetsLut = new(null), CurrentLut_Mobile = new(null), TargetsLut_Mobile = new(null);
    /// <summary>From the current table at 0 to the target at 1.</summary>
    public ClampedFloatParameter LutAlpha = new(0, 0, 1);
    public BoolParameter EnableIndoor = new(false, true);
    public TextureParameter IndoorLut_PC = new(null, true), IndoorLut_Mobile = new(null, true);
    public ClampedFloatParameter IndoorDensity = new(0, 0, 1, true);
    public BoolParameter EnableOverride = new(false);
    public TextureParameter OverrideLut = new(null);

    public bool IsActive() => CurrentLut.Value;
}
