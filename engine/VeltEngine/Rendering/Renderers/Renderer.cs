namespace VeltEngine;

/// <summary>Shows something at the place of its object, each part with a material of its own.</summary>
public abstract class Renderer : Behaviour
{
    /// <summary>Objects in this rendering layer tell shaders where they were a frame ago.</summary>
    internal const uint MotionVectorLayer = 1u << 31;

    /// <summary>Of things on which no shadow falls; shaders read it.</summary>
    internal const uint ShadowlessLayer = 1u << 30;

    static readonly List<Renderer> running = [];

    [SerializeField] Material?[] sharedMaterials_ = [];
    [SerializeField] ShadowCasting shadows_ = ShadowCasting.On;
    [SerializeField] uint renderingLayerMask_ = 1;
    [SerializeField] int sortingLayer_;
    [SerializeField] int sortingOrder_;
    MaterialPropertyBlock? values;
    MaterialPropertyBlock?[] partValues = [];
    Bounds? localBounds;
    int place, seenFrame = -2, firstFrame, worldFrame = -2;
    Matrix4x4 world, previousWorld;

    /// <summary>Those that run, in no special order.</summary>
    internal static List<Renderer> Running => running;

    /// <summary>The first material.</summary>
    public Material? SharedMaterial
    {
        get => sharedMaterials_.Length > 0 ? sharedMaterials_[0] : null;
        set
        {
            if (sharedMaterials_.Length == 0)
                sharedMaterials_ = [value];
            else
                sharedMaterials_[0] = value;
        }
    }

    /// <summary>One for each part of the mesh. Hands out and takes copies of the list.</summary>
    public Material?[] SharedMaterials { get => [.. sharedMaterials_]; set => sharedMaterials_ = [.. value]; }

    /// <summary>Around what is drawn, in the object's own units. That of the mesh until it is set.</summary>
    public Bounds LocalBounds { get => localBounds ?? Mesh?.Bounds ?? default; set => localBounds = value; }

    /// <summary>The same in the world, along its axes.</summary>
    public virtual Bounds Bounds => LocalBounds.In(WorldMatrix);

    /// <summary>A camera has seen it in this frame or the last one.</summary>
    public bool IsVisible => IsRunning && Time.FrameCount - seenFrame <= 1;

    /// <summary>The same, also before any camera had the time to look.</summary>
    internal bool MayBeVisible => IsVisible || IsRunning && RenderLoop.LastPicture <= firstFrame + 1;

    public ShadowCasting Shadows { get => shadows_; set => shadows_ = value; }
    public uint RenderingLayerMask { get => renderingLayerMask_; set => renderingLayerMask_ = value; }
    /// <summary>Whether pipelines that know what hides what may leave it out.</summary>
    public bool AllowDynamicOcclusion { get; set; } = true;
    public int SortingLayer { get => sortingLayer_; set => sortingLayer_ = value; }
    public int SortingOrder { get => sortingOrder_; set => sortingOrder_ = value; }

    internal abstract Mesh? Mesh { get; }
    /// <summary>It draws the mesh as it is, like all others that show it.</summary>
    internal virtual bool SharesVertices => false;
    /// <summary>GL's vertex array to draw the mesh from.</summary>
    internal virtual uint VertexArray => Mesh!.VertexArray;
    internal virtual Matrix4x4 WorldMatrix => Transform.LocalToWorld;

    /// <summary>Its place in the frame before, or the present one if nobody asked then.</summary>
    internal Matrix4x4 PreviousWorldMatrix
    {
        get
        {
            if (worldFrame == Time.FrameCount)
                return previousWorld;
            var now = WorldMatrix;
            (previousWorld, world, worldFrame) = (worldFrame == Time.FrameCount - 1 ? world : now, now, Time.FrameCount);
            return previousWorld;
        }
    }

    internal ReadOnlySpan<Material?> Materials => sharedMaterials_;

    /// <summary>Fills the block with the values that are set for all parts, or for the part with this material.</summary>
    public void GetPropertyBlock(MaterialPropertyBlock b, int material = -1)
    {
        if ((material < 0 ? values : material < partValues.Length ? partValues[material] : null) is { IsEmpty: false } own)
            b.CopyFrom(own);
        else
            b.Clear();
    }

    /// <summary>Keeps a copy of values that go before those of the materials. A part with own values gets none of the others.</summary>
    public void SetPropertyBlock(MaterialPropertyBlock? b, int material = -1)
    {
        if (material >= partValues.Length)
            Array.Resize(ref partValues, material + 1);
        ref var own = ref material < 0 ? ref values : ref partValues[material];
        if (b is { IsEmpty: false })
            (own ??= new()).CopyFrom(b);
        else
            // Kept empty: effects set and drop their values again and again.
            own?.Clear();
    }

    internal MaterialPropertyBlock? ValuesOf(int part) => part < partValues.Length && partValues[part] is { IsEmpty: false } own ? own : values is { IsEmpty: false } ? values : null;

    internal void MarkSeen() => seenFrame = Time.FrameCount;

    private protected override void OnRun()
    {
        (place, firstFrame) = (running.Count, Time.FrameCount);
        running.Add(this);
    }

    private protected override void OnStop()
    {
        var last = running[^1];
        running[last.place = place] = last;
        running.RemoveAt(running.Count - 1);
    }
}
