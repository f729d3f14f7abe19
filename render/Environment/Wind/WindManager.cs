using Halvor.Rendering;

/// <summary>The wind that runs over the land in waves, for plants and for trees that move simply. It blows to where the object looks.</summary>
public sealed class WindManager : VeltBehaviour
{
    const int CurveIntensityListCount = 16;
    const float LeastFrequency = 0.2f, Storm = 50;

    static readonly int dirVector = Shader.PropertyId("_WindDirVector"), curveIntensity = Shader.PropertyId("_WindCurveIntensity"), curveIntensityArray = Shader.PropertyId("_WindCurveIntensityArray"),
        amplify = Shader.PropertyId("_WindAmplify"), frequency = Shader.PropertyId("_WindFrequency"), debug = Shader.PropertyId("_Debug"), managerTime = Shader.PropertyId("_WindMganagerTime");

    public float windIntensity;
    /// <summary>The frequency follows the strength.</summary>
    public bool lockFrequency;
    public float windFrequency;
    /// <summary>One wave of it, from 0 to 1.</summary>
    public KeyframeCurve? windIntensityCurve;
    /// <summary>Share of a wave between one of the sixteen places on its way and the next.</summary>
    public float step = 0.02f;
    public float windCurveIntensity;
    public bool debugOffsetY;

    /// <summary>Lines of wind turn with it: the grandchildren of these objects.</summary>
    public bool enableWindLine;
    public Transform?[] windFxs = [];
    public float offsetAngle = 90;

    readonly List<Transform> windChilds = [];
    readonly float[] curveIntensityList = new float[CurveIntensityListCount];
    float windScale_ = 1, frequencyScale_ = 1, windManagerTime_, wave;

    public static WindManager? instance { get; private set; }

    /// <summary>A played scene makes the wind alone.</summary>
    public bool isCutScene { get; set; }

    public float GetWindIntensity() => curveIntensityList[0] * windIntensity;
    public Vector3 GetWindDir() => Transform.Forward;
    public float GetWindScale() => windScale_;
    public void SetWindScale(float scale) => windScale_ = scale;
    public float GetWindFrequency() => frequencyScale_;
    public void SetWindFrequency(float scale) => frequencyScale_ = scale;

    protected override void Awake() => instance = this;

    protected override void OnDestroy()
    {
        if (ReferenceEquals(instance, this))
            instance = null;
    }

    protected override void Update()
    {
        var ofWeather = isCutScene ? 0 : ZWindManager.instance?.WindSpeedOffset ?? 0;
        if (lockFrequency)
            windFrequency = MathF.Max(windIntensity, LeastFrequency);
        windManagerTime_ += Time.DeltaTime * (ofWeather + 1);
        var here = Volumes.Stack.Get<ZFarshoreEnvWindVolumn>();
        var (scale, pace) = (windScale_ * (here?.WindScale.Value ?? 1), frequencyScale_ * (here?.FrequencyScale.Value ?? 1));
        // A wave goes on from where it is when its pace changes.
        wave = Mathf.Repeat(wave + Time.DeltaTime * pace * windFrequency, 1);
        if (windIntensityCurve is { } curve)
            for (var i = 0; i < CurveIntensityListCount; i++)
                curveIntensityList[i] = curve.Evaluate(Mathf.Repeat(wave - step * i, 1));

        Shader.SetGlobalVector(dirVector, Transform.Forward);
        Shader.SetGlobalFloat(curveIntensity, windCurveIntensity);
        Shader.SetGlobalFloats(curveIntensityArray, curveIntensityList);
        Shader.SetGlobalFloat(amplify, scale * Mathf.Clamp01(windIntensity + ofWeather) * Storm);
        Shader.SetGlobalFloat(frequency, pace * windFrequency);
        Shader.SetGlobalFloat(debug, debugOffsetY ? 1 : 0);
        Shader.SetGlobalFloat(managerTime, windManagerTime_);
        if (enableWindLine)
            TurnLines();
    }

    void TurnLines()
    {
        if (windChilds.Count == 0)
            foreach (var root in windFxs)
                for (var i = 0; i < root?.ChildCount; i++)
                    for (var j = 0; j < root.GetChild(i).ChildCount; j++)
                        windChilds.Add(root.GetChild(i).GetChild(j));
        foreach (var line in windChilds)
            if (line)
                line.EulerAngles = new(line.EulerAngles.X, Transform.EulerAngles.Y + offsetAngle, line.EulerAngles.Z);
    }
}
