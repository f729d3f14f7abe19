using Orvex.Core;

namespace Halvor.Rendering;

/// <summary>
/// The wind in the trees of a scene. It blows to where the object looks, in gusts, and turns and freshens slowly. Curves tell how far and how
/// fast trunks, branches and leaves move, from no wind to a storm.
/// </summary>
public sealed class ZWindManager : VeltBehaviour
{
    const int Curves = 13, Strengths = (int)EConstants.NUM_WIND_POINTS_IN_CURVE;
    // Two curves are drawn in other units than the shaders take.
    const float RippleUnit = 0.1f, TwistUnit = 0.005f;

    static readonly int[] vectors = Array.ConvertAll(
    [
        "_Z_ST_WindVector", "_Z_ST_WindGlobal", "_Z_ST_WindBranch", "_Z_ST_WindBranchTwitch", "_Z_ST_WindBranchWhip", "_Z_ST_WindBranchAnchor", "_Z_ST_WindBranchAdherences",
        "_Z_ST_WindTurbulences", "_Z_ST_WindLeaf1Ripple", "_Z_ST_WindLeaf1Tumble", "_Z_ST_WindLeaf1Twitch", "_Z_ST_WindLeaf2Ripple", "_Z_ST_WindLeaf2Tumble", "_Z_ST_WindLeaf2Twitch",
        "_Z_ST_WindFrondRipple", "_Z_ST_WindRollingBranch", "_Z_ST_WindRollingLeafAndDirection", "_Z_ST_WindRollingNoise",
    ], Shader.PropertyId);

    /// <summary>From 0 to 1. The weather adds to it.</summary>
    public float Speed = 0.1f;
    /// <summary>Seconds that the greatest change takes.</summary>
    public float ResponseStrength = 14, ResponseDirection = 14;

    public float ScaleGlobalDistance = 1, ScaleGlobalFrequency = 1, ScaleGlobalDirectionAdherence = 1, ScaleBranchDistance = 1, ScaleBranchFrequency = 1, ScaleLeafRipple1Distance = 1,
        ScaleLeafRipple1Frequency = 1, ScaleLeafTumble1Flip = 1, ScaleLeafTumble1Twist = 1, ScaleLeafTumble1Frequency = 1, ScaleLeafTumble1DirectionAdherence = 1,
        ScaleLeafTumble1TwitchThrow = 1, ScaleLeafTumble1TwitchFrequency = 1;

    public float HeightExponent = 1.5f;
    public KeyframeCurve GlobalDistance = Through((0, 0), (0.26f, 0.9f), (0.56f, 0.643f), (1, 3)), GlobalFrequency = Through((0, 0), (0.5f, 0.505f), (1, 0.3f)),
        GlobalDirectionAdherence = Through((0, 0), (1, 0.1f)), BranchDistance = Through((0, 0), (0.26f, 0.9f), (0.56f, 0.643f), (1, 3)), BranchFrequency = Through((0, 0), (0.5f, 2), (1, 1.48f));
    public float BranceSwaybias, BranceSwayfreq = 1;
    public KeyframeCurve LeafRipple1Distance = Through((0, 0), (0.252f, 0.32f), (0.55f, 0.22f), (1, 1)), LeafRipple1Frequency = Through((0, 0), (0.42f, 0.99f), (1, 0.77f)),
        LeafTumble1Flip = Through((0, 0), (0.25f, 5.76f), (0.55f, 3.96f), (1, 18)), LeafTumble1Twist = Through((0, 0), (0.25f, 6.4f), (0.55f, 4.4f), (1, 8)),
        LeafTumble1Frequency = Through((0, 0), (0.42f, 0.99f), (1, 0.77f)), LeafTumble1DirectionAdherence = Through((0, 0), (1, 1)),
        LeafTumble1TwitchThrow = Through((0, 0), (0.25f, 6.4f), (0.55f, 4.4f), (1, 20)), LeafTumble1TwitchFrequency = Through((0, 0), (0.42f, 0.99f), (1, 0.77f));
    public float LeafTumble1TwitchSharpness = 0.05f;

    public float GustAmountMin = 0.1f, GuatAmountMax = 0.2f;
    /// <summary>Seconds that gusts last at their height.</summary>
    public float GustDurationMin = 1, GustDurationMax = 4;
    public float GustFrequency = 1, GustResponseScaleRise = 1, GustResponseScaleFall = 0.5f;

    ZSpeedTreeWindComputation? m_windComputation;

    /// <summary>The one that was switched on last.</summary>
    public static ZWindManager? instance { get; private set; }

    /// <summary>Each curve at ten strengths.</summary>
    public float[,] AnimatioCurveData { get; } = new float[Curves, Strengths];

    /// <summary>Of the weather.</summary>
    public float WindSpeedOffset { get; set; }

    /// <summary>A played scene makes the wind alone.</summary>
    public bool isCutScene { get; set; }

    protected override void OnEnable()
    {
        instance = this;
        m_windComputation = new(this);
        UpdateWindInfo();
    }

    protected override void OnDisable()
    {
        if (ReferenceEquals(instance, this))
            instance = null;
    }

    protected override void Update()
    {
        // Nothing reads it on the lower grades.
        if (GlobalParameters.SceneLowQuality || m_windComputation is not { } wind)
            return;
        wind.SetDirection(Transform.Forward);
        wind.SetStrength(Mathf.Clamp01((isCutScene ? 0 : WindSpeedOffset) + Speed));
        wind.Advance(Time.Now);
        for (var i = 0; i < vectors.Length; i++)
            Shader.SetGlobalVector(vectors[i], wind.GetVectorParams(4 * i));
    }

    /// <summary>Takes over changed curves.</summary>
    public void UpdateWindInfo()
    {
        ReadOnlySpan<(KeyframeCurve Curve, float Scale)> all =
        [
            (GlobalDistance, ScaleGlobalDistance), (GlobalFrequency, ScaleGlobalFrequency), (GlobalDirectionAdherence, ScaleGlobalDirectionAdherence), (BranchDistance, ScaleBranchDistance),
            (BranchFrequency, ScaleBranchFrequency), (LeafRipple1Distance, ScaleLeafRipple1Distance * RippleUnit), (LeafRipple1Frequency, ScaleLeafRipple1Frequency),
            (LeafTumble1Flip, ScaleLeafTumble1Flip), (LeafTumble1Twist, ScaleLeafTumble1Twist * TwistUnit), (LeafTumble1Frequency, ScaleLeafTumble1Frequency),
            (LeafTumble1DirectionAdherence, ScaleLeafTumble1DirectionAdherence), (LeafTumble1TwitchThrow, ScaleLeafTumble1TwitchThrow), (LeafTumble1TwitchFrequency, ScaleLeafTumble1TwitchFrequency),
        ];
        for (var row = 0; row < Curves; row++)
            for (var i = 0; i < Strengths; i++)
                AnimatioCurveData[row, i] = all[row].Curve.Evaluate(i / (Strengths - 1f)) * all[row].Scale;
    }

    static KeyframeCurve Through(params ReadOnlySpan<(float Strength, float Value)> points)
    {
        var keys = new Keyframe[points.Length];
        for (var i = 0; i < keys.Length; i++)
            keys[i] = new() { Time = points[i].Strength, Value = points[i].Value };
        return new(keys);
    }
}
