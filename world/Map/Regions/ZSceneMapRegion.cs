using VeltEngine;
using ZPhysx.Velt;

namespace Orvex.ZGame;

/// <summary>A box in a scene that has a map picture of its own.</summary>
public sealed class ZSceneMapRegion : VeltBehaviour
{
    [SerializeField] int priority_ = 0;
    [SerializeField] List<Bounds> excludingRegions_ = [];

    [SerializeField] BoxColliderProxy? boxCollider_ = null;

    /// <summary>For a region without a collider. With one physics looks for whoever is in it at every step.</summary>
    [SerializeField] Vector3 size_ = Vector3.One;

    [SerializeField] Vector2 imgOffSet_ = default;

    /// <summary>Part of the name of its picture.</summary>
    public string RegionName = "";

    public int ImgCount = 1;

    [field: SerializeField] public MapTextureSize ImgMaxPixel { get; private set; } = MapTextureSize.S_512;
    [field: SerializeField] public bool ShadowOutline { get; private set; } = true;
    [field: SerializeField] public float LodBias { get; private set; } = 3;
    [field: SerializeField] public bool OpenGizmos { get; private set; } = true;
    [field: SerializeField] public Color DrawGizmosColor { get; private set; } = new(0, 1, 0, 0.25f);
    [field: SerializeField] public Color DrawExcludingRegionsColor { get; private set; } = new(1, 0.5f, 0.5f, 0.25f);

    /// <summary>The greatest of those that hold the player counts.</summary>
    public int Priority => priority_;

    public Bounds Bounds { get; private set; }

    /// <summary>Along world x and z.</summary>
    public Vector2 RegionSize => new(Bounds.Size.X, Bounds.Size.Z);

    /// <summary>The margin on each side of the picture, as a part of it.</summary>
    public Vector2 ImgOffSet => imgOffSet_;

    /// <summary>The part of the picture that shows the region.</summary>
    public Vector2 ImgViewRegion { get; set; }

    public bool IsInside(Vector3 pos)
    {
        foreach (var hole in excludingRegions_)
            if (hole.Contains(pos - Transform.Position))
                return false;
        return Bounds.Contains(pos);
    }

    /// <summary>Where a place lies on a picture of this size.</summary>
    public Vector2 GetImgPos(Vector3 pos, Vector2 sizeDelta) => ZMapRegionData.GetImgPos(pos, sizeDelta, Bounds.Min, RegionSize, ImgViewRegion, imgOffSet_);

    protected override void Awake()
    {
        boxCollider_?.IsTrigger = true;
        Bounds = boxCollider_?.LocalBounds.In(boxCollider_.Transform.LocalToWorld) ?? new Bounds(Vector3.Zero, size_).In(Transform.LocalToWorld);
        ImgViewRegion = Vector2.One - imgOffSet_ * 2;
        MiniMapManager.Instance.AddRegion(this);
    }

    protected override void OnDestroy()
    {
        if (MiniMapManager.IsCreated)
            MiniMapManager.Instance.RemoveRegion(this);
    }
}
