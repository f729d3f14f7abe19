namespace Halvor.Rendering;

/// <summary>How an ocean looks: its waves, and its colours by the depth that one sees through.</summary>
public sealed class OceanSurfaceData : DataAsset
{
    /// <summary>Metres after which nothing shines through.</summary>
    public float _oceanMaxVisibility = 40;
    public ColorGradient _absorptionRamp = new(), _scatterRamp = new();
    /// <summary>Used if they are wanted, instead of some made by chance.</summary>
    public List<Wave> _waves = [];
    public bool _customWaves;
    public int randomSeed = 3234;
    public BasicWaves _basicWaveSettings = new();
    public FoamSettings _foamSettings = new();
    public bool _init;
}
