namespace VeltEngine;

/// <summary>Brings settings to viewers everywhere, or to those in and near its box: the unit cube under its transform.</summary>
public sealed class Volume : Behaviour
{
    static readonly List<Volume> running = [];

    [SerializeField] bool isGlobal_ = true;
    [SerializeField] float weight_ = 1;
    [SerializeField] float priority_;
    [SerializeField] float blendDistance_;
    [SerializeField] VolumeProfile? sharedProfile_;
    VolumeProfile? profile;

    internal static List<Volume> Running => running;

    public bool IsGlobal { get => isGlobal_; set => isGlobal_ = value; }
    public float Weight { get => weight_; set => weight_ = value; }
    public float Priority { get => priority_; set => priority_ = value; }
    public float BlendDistance { get => blendDistance_; set => blendDistance_ = value; }
    public VolumeProfile? SharedProfile { get => sharedProfile_; set => sharedProfile_ = value; }

    /// <summary>A copy of the shared profile, made when it is first asked for, that this volume uses from then on.</summary>
    public VolumeProfile? Profile { get => profile ??= sharedProfile_ ? Instantiate(sharedProfile_!) : null; set => profile = value; }

    internal VolumeProfile? Effective => profile ?? sharedProfile_;

    /// <summary>1 inside, falling to 0 over the blend distance.</summary>
    internal float FactorAt(Vector3 viewer)
    {
        if (isGlobal_)
            return 1;
        var local = Transform.InverseTransformPoint(viewer);
        var nearest = Vector3.Min(Vector3.Max(local, new Vector3(-0.5f, -0.5f, -0.5f)), new Vector3(0.5f, 0.5f, 0.5f));
        var distance = Vector3.Distance(Transform.TransformPoint(nearest), viewer);
        return distance < 1e-4f ? 1 : distance >= blendDistance_ ? 0 : 1 - distance / blendDistance_;
    }

    private protected override void OnRun() => running.Add(this);
    private protected override void OnStop() => running.Remove(this);
}
