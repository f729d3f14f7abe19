using VeltEngine;

namespace Orvex.ZGame;

/// <summary>A box in a scene that has a map picture of its own.</summary>
public sealed class ZSceneMapRegion : VeltBehaviour
{
    [SerializeField] int priority_ = 0;
    [SerializeField] List<Bounds> excludingRegions_ = [];

    /// <summary>No collider: physics would look for whoever is in it at every step.</summary>
    [SerializeField] Vector3 size_ = Vector3.One;

    [SerializeField] Vector2 imgOffSet_ = default;

    /// <summary>Part of the name of its picture.</summary>
    public string RegionName = "";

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
        Bounds = new Bounds(Vector3.Zero, size_).In(Transform.LocalToWorld);
        ImgViewRegion = Vector2.One - imgOffSet_ * 2;
        MiniMapManager.Instance.AddRegion(this);
    }

    protected override void OnDestroy()
    {
        if (MiniMapManager.IsCreated)
            MiniMapManager.Instance.RemoveRegion(this);
    }
}
