namespace Halvor.Rendering;

/// <summary>Tables that turn the colours of the scene into those of the picture; the environment fades from one to the next.</summary>
public sealed class ZColorGradingVolume : VolumeComponent, IVolumeComponent
{
    /// <summary>A scene is played that makes a table of its own from the other volumes.</summary>
    public BoolParameter Cutscene = new(false);
    public ClampedFloatParameter GreyScale = new(0, 0, 1);
    public BoolParameter Editor = new(false);
    public TextureParameter EditorCombineLut = new(null);
    public TextureParameter CombineLut_PC = new(null), CurrentLut = new(null), TargetsLut = new(null), CurrentLut_Mobile = new(null), TargetsLut_Mobile = new(null);
    /// <summary>From the current table at 0 to the target at 1.</summary>
    public ClampedFloatParameter LutAlpha = new(0, 0, 1);
    public BoolParameter EnableIndoor = new(false, true);
    public TextureParameter IndoorLut_PC = new(null, true), IndoorLut_Mobile = new(null, true);
    public ClampedFloatParameter IndoorDensity = new(0, 0, 1, true);
    public BoolParameter EnableOverride = new(false);
    public TextureParameter OverrideLut = new(null);
    // What the tables were made with: on the whole, then for tones in the middle, dark and bright ones.
    public TextureParameter LookupLut = new(null);
    public ClampedFloatParameter LutContribute = new(1, 0, 1);
    public ColorParameter GSaturation = new(Color.White, true, true, true), GContrast = new(Color.White, true, true, true), GGamma = new(Color.White, true, true, true), GGain = new(Color.White, true, true, true),
        GOffset = new(default, true, true, true),
        MSaturation = new(Color.White, true, true, true), MContrast = new(Color.White, true, true, true), MGamma = new(Color.White, true, true, true), MGain = new(Color.White, true, true, true),
        MOffset = new(default, true, true, true),
        SSaturation = new(Color.White, true, true, true), SContrast = new(Color.White, true, true, true), SGamma = new(Color.White, true, true, true), SGain = new(Color.White, true, true, true),
        SOffset = new(default, true, true, true),
        HSaturation = new(Color.White, true, true, true), HContrast = new(Color.White, true, true, true), HGamma = new(Color.White, true, true, true), HGain = new(Color.White, true, true, true),
        HOffset = new(default, true, true, true);
    public ClampedFloatParameter ColorCorrectionShadowsMax = new(0.09f, -1, 1), ColorCorrectionHighlightsMin = new(0.5f, -1, 1), BlueCorrection = new(0.6f, 0, 1), ExpandGamut = new(1, 0, 1),
        ToneCurveAmount = new(1, 0, 1), FilmSlope = new(0.91f, 0, 1), FilmToe = new(0.53f, 0, 1), FilmShoulder = new(0.23f, 0, 1), FilmBlackClip = new(0, 0, 1), FilmWhiteClip = new(0.035f, 0, 1),
        WhiteBalanceTemp = new(6500, 1500, 15000), WhiteBalanceTint = new(0, -1, 1);
    public BoolParameter IsTemperatureWhiteBalance = new(true);
    public ColorParameter SceneColorTint = new(Color.White, true, false);
    public BoolParameter BakeDiffusion = new(false);

    public bool IsActive() => CurrentLut.Value;
}
