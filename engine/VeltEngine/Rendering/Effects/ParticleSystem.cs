namespace VeltEngine;

/// <summary>Lets particles out and moves them. The <see cref="ParticleRenderer"/> beside it shows them.</summary>
public sealed partial class ParticleSystem : Component
{
    [SerializeField] bool playOnAwake_ = true;
    [SerializeField] bool looping_;
    [SerializeField] float delay_;
    [SerializeField] float duration_ = 1;
    [SerializeField] float simulationSpeed_ = 1;
    [SerializeField] int maxParticles_ = 100;
    [SerializeField] float rate_;
    [SerializeField] ParticleBurst[] bursts_ = [];
    [SerializeField] EmitterShape shape_ = new();

    [SerializeField] Vector2 startLifetime_ = new(1, 1);
    [SerializeField] Vector2 startSpeed_;
    [SerializeField] Vector2 startSize_ = new(1, 1);
    [SerializeField] Vector2 startAngle_;
    [SerializeField] Vector2 spin_;
    [SerializeField] float gravity_;
    [SerializeField] float drag_;
    [SerializeField] bool worldSpace_;

    [SerializeField] Color color_ = Color.White;
    [SerializeField] ColorGradient? colorOverLife_;
    [SerializeField] KeyframeCurve? sizeOverLife_;
    [SerializeField] KeyframeCurve? speedOverLife_;
    LifeCurve? size, speed;
    readonly Color32[] colors = new Color32[256];
    bool isRead;

    /// <summary>Seconds since it began, those of its delay not counted.</summary>
    public float Time { get; private set; }
    public float SimulationSpeed { get => simulationSpeed_; set => simulationSpeed_ = value; }
    public int MaxParticles { get => maxParticles_; set => maxParticles_ = value; }
    public int ParticleCount => count;

    /// <summary>Until it is stopped, or its time and its last particle are over.</summary>
    public bool IsPlaying { get; private set; }
    public bool IsPaused { get; private set; }

    public bool Looping { get => looping_; set => looping_ = value; }
    public float Delay { get => delay_; set => delay_ = value; }
    public float Duration { get => duration_; set => duration_ = value; }
    /// <summary>Particles a second.</summary>
    public float Rate { get => rate_; set => rate_ = value; }
    public ParticleBurst[] Bursts { get => bursts_; set => bursts_ = value; }
    public EmitterShape Shape { get => shape_; set => shape_ = value; }

    public MinMax StartLifetime { get => MinMax.Of(startLifetime_); set => startLifetime_ = value.Stored; }
    public MinMax StartSpeed { get => MinMax.Of(startSpeed_); set => startSpeed_ = value.Stored; }
    public MinMax StartSize { get => MinMax.Of(startSize_); set => startSize_ = value.Stored; }
    /// <summary>Degrees, like <see cref="Spin"/> in a second.</summary>
    public MinMax StartAngle { get => MinMax.Of(startAngle_); set => startAngle_ = value.Stored; }
    public MinMax Spin { get => MinMax.Of(spin_); set => spin_ = value.Stored; }

    /// <summary>How many times the earth's pull; below 0 they rise.</summary>
    public float Gravity { get => gravity_; set => gravity_ = value; }
    /// <summary>What part of their speed is lost, more the higher: at 1 two thirds in a second.</summary>
    public float Drag { get => drag_; set => drag_ = value; }
    /// <summary>Particles stay where they are when the object moves on.</summary>
    public bool WorldSpace { get => worldSpace_; set => worldSpace_ = value; }

    public Color Color
    {
        get => color_;
        set => (color_, isRead) = (value, false);
    }

    public ColorGradient? ColorOverLife
    {
        get => colorOverLife_;
        set => (colorOverLife_, isRead) = (value, false);
    }

    public KeyframeCurve? SizeOverLife
    {
        get => sizeOverLife_;
        set => (sizeOverLife_, isRead) = (value, false);
    }

    public KeyframeCurve? SpeedOverLife
    {
        get => speedOverLife_;
        set => (speedOverLife_, isRead) = (value, false);
    }

    internal float SizeAt(float life) => size?.At(life) ?? 1;
    internal Color32 ColorAt(float life) => colors[float.ConvertToIntegerNative<int>(life * 255)];

    void ReadCurves()
    {
        isRead = true;
        (size, speed) = (LifeCurve.Of(sizeOverLife_), LifeCurve.Of(speedOverLife_));
        for (var i = 0; i < colors.Length; i++)
            colors[i] = colorOverLife_ is { } over ? over.Evaluate(i / 255f) * color_ : color_;
    }
}
