namespace Halvor.Rendering;

/// <summary>How much foam lies on waves, from their valleys to their crests.</summary>
[Serializable]
public sealed class FoamSettings
{
    /// <summary>0 takes the picture as it is, 1 follows the curve, 2 has none.</summary>
    public int foamType;
    public KeyframeCurve basicFoam = new(new Keyframe { Time = 0.25f }, new Keyframe { Time = 1, Value = 1 });
    public KeyframeCurve liteFoam = new(new Keyframe { Time = 0.2f }, new Keyframe { Time = 0.4f, Value = 1 }, new Keyframe { Time = 0.7f }),
        mediumFoam = new(new Keyframe { Time = 0.4f }, new Keyframe { Time = 0.7f, Value = 1 }, new Keyframe { Time = 1 }), denseFoam = new(new Keyframe { Time = 0.7f }, new Keyframe { Time = 1, Value = 1 });
}
