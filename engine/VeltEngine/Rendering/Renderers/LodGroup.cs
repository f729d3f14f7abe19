namespace VeltEngine;

/// <summary>Shows the level of detail that fits the object's height in the main camera's picture, and nothing beyond the last one.</summary>
public sealed class LodGroup : Behaviour
{
    static readonly List<LodGroup> running = [];

    [SerializeField] Lod[] levels_ = [];
    [SerializeField] float size_ = 1;
    int forced = -1, shown = -2;

    /// <summary>The finest first.</summary>
    public Lod[] Levels
    {
        get => levels_;
        set => (levels_, shown) = (value, -2);
    }

    /// <summary>In the object's own units.</summary>
    public float Size { get => size_; set => size_ = value; }

    /// <summary>The level that is shown whatever the distance; -1 lets the group choose again.</summary>
    public void Force(int level) => forced = level;

    /// <summary>Once before a frame is drawn.</summary>
    internal static void ChooseAll()
    {
        if (running.Count == 0 || Camera.Main is not { } camera)
            return;
        foreach (var group in running)
            group.Show(group.forced >= 0 ? Math.Min(group.forced, group.levels_.Length - 1) : group.Choose(camera));
    }

    int Choose(Camera camera)
    {
        var scale = Transform.LossyScale;
        var size = size_ * MathF.Max(MathF.Abs(scale.X), MathF.Max(MathF.Abs(scale.Y), MathF.Abs(scale.Z)));
        var picture = camera.Orthographic ? camera.OrthoSize * 2
            : 2 * Vector3.Distance(camera.Transform.Position, Transform.Position) * MathF.Tan(camera.FieldOfView * MathF.PI / 360);
        return Array.FindIndex(levels_, level => size * RenderQuality.LodBias >= level.ScreenHeight * picture);
    }

    void Show(int level)
    {
        if (level == shown)
            return;
        shown = level;
        for (var i = 0; i < levels_.Length; i++)
            if (i != level)
                Switch(i, false);
        // Levels may share renderers.
        if (level >= 0)
            Switch(level, true);
    }

    void Switch(int level, bool on)
    {
        foreach (var renderer in levels_[level].Renderers)
            if (renderer)
                renderer!.Enabled = on;
    }

    private protected override void OnRun() => running.Add(this);

    private protected override void OnStop()
    {
        running.Remove(this);
        shown = -2;
    }
}
