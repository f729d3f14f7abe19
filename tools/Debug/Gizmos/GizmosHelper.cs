using DAraz;
using VeltEngine;

namespace Orvex.Utility;

/// <summary>
/// Shows shapes that code describes as lines, for as long as nobody clears them. Who sends one again under its name, or its owner,
/// group and number, changes it. Left Shift with D begins, with C ends it.
/// </summary>
public sealed partial class GizmosHelper : ZMonoSingleton<GizmosHelper>
{
    /// <summary>Until then nothing is kept and nothing shown.</summary>
    public bool Enable;

    // In the order in which they are drawn.
    static readonly GizmoStore<Point> points_ = new();
    static readonly GizmoStore<Ray> rays_ = new();
    static readonly GizmoStore<Line> lines_ = new();
    static readonly GizmoStore<Circle> circles_ = new();
    static readonly GizmoStore<Cube> cubes_ = new();
    static readonly GizmoStore<Sphere> spheres_ = new();
    static readonly GizmoStore<Capsule> capsules_ = new();
    static readonly GizmoStore<Cylinder> cylinders_ = new();
    static readonly GizmoStore<Sector> sectors_ = new();
    static readonly GizmoStore<Loop> loops_ = new();
    static readonly IGizmoStore[] stores_ = [points_, rays_, lines_, circles_, cubes_, spheres_, capsules_, cylinders_, sectors_, loops_];

    public void ClearAll()
    {
        foreach (var store in stores_)
            store.Clear();
    }

    /// <param name="aId">less than 1 for all groups of the owner</param>
    public void Clear(long uuid, int aId)
    {
        foreach (var store in stores_)
            store.Clear(uuid, aId);
    }

    protected override void Awake()
    {
        base.Awake();
        DontDestroyOnLoad(Scenode);
    }

    protected override void OnEnable() => WorldLines.Drawing += Draw;
    protected override void OnDisable() => WorldLines.Drawing -= Draw;

    protected override void Update()
    {
        if (!Input.GetKey(KeyCode.LeftShift))
            return;
        if (Input.GetKeyDown(KeyCode.D))
            Enable = true;
        else if (Input.GetKeyDown(KeyCode.C))
        {
            Enable = false;
            ClearAll();
        }
    }

    void Draw()
    {
        if (!Enable)
            return;
        var color = WorldLines.Color;
        foreach (var store in stores_)
            store.Draw();
        WorldLines.Color = color;
    }
}
