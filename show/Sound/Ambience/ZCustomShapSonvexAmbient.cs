using Orvex.ZGame;
using Sonvex;
using VeltEngine;

namespace ZOrvex.Audio;

/// <summary>
/// A sound that fills an area, such as a river's: its emitter goes with the player inside, and waits at the nearest wall
/// of the area while he is near.
/// </summary>
public sealed class ZCustomShapSonvexAmbient : VeltBehaviour
{
    /// <summary>Corners on the ground, from the place of the object.</summary>
    public List<Vector3> Positions = [];
    public float Height = 2;
    /// <summary>Walls that are looked at in a frame.</summary>
    public int CountToCheckPerFram = 3;
    /// <summary>How far from the area the player is still near.</summary>
    public float MaxEdgeDistance = 32;
    /// <summary>Part of the way that the emitter makes in a second.</summary>
    public float followSpeed = 0.4f;
    public float PreviewOutSize = 2, PreviewInSize = 2;
    public Color ColorOutRadius = new(1, 0, 0, 1), ColorInRadius = new(0, 0, 1, 1);
    public bool ShowBounds;

    Bounds BoundsBox;
    AmbientEmitter? sonvexAmbient_;
    Vector3 targetPos;
    int CheckIndex, indexLatest_;
    float distToLine_ = float.MaxValue;

    protected override void Start()
    {
        sonvexAmbient_ = GetComponentInChildren<AmbientEmitter>();
        targetPos = sonvexAmbient_?.Transform.Position ?? default;
        BoundsBox = new(Transform.Position, default);
        foreach (var corner in Positions)
        {
            var place = Transform.Position + corner;
            BoundsBox.Encapsulate(new Bounds(place, Vector3.One * MaxEdgeDistance));
            BoundsBox.Encapsulate(place + Vector3.Up * Height);
        }
    }

    protected override void Update()
    {
        if (sonvexAmbient_ is not { } emitter || Positions.Count < 3 || ZEntityMgr.Instance.PlayerEnt is not { } player)
            return;
        var place = player.GetLocalAttrVirtualPos();
        if (!BoundsBox.Contains(place))
            return;
        if (IsPointInPolygon(place))
            targetPos = place;
        else
            FindNearestWall(place);
        emitter.Transform.Position = Vector3.Lerp(emitter.Transform.Position, targetPos, Math.Clamp(followSpeed * Time.DeltaTime, 0, 1));
    }

    /// <summary>Goes round all walls, a few in each frame.</summary>
    void FindNearestWall(Vector3 player)
    {
        for (var left = CountToCheckPerFram; left > 0; left--)
        {
            var (from, to) = Wall(CheckIndex);
            if (Vector3.Distance(player, from) + Vector3.Distance(player, to) is var score && score < distToLine_)
                (indexLatest_, distToLine_) = (CheckIndex, score);
            if (++CheckIndex < Positions.Count)
                continue;
            targetPos = NearestOn(indexLatest_, player);
            (CheckIndex, distToLine_) = (0, float.MaxValue);
            return;
        }
    }

    (Vector3 From, Vector3 To) Wall(int i) => (Transform.Position + Positions[i], Transform.Position + Positions[(i + 1) % Positions.Count]);

    Vector3 NearestOn(int wall, Vector3 player)
    {
        var (from, to) = Wall(wall);
        var (along, way) = (to - from, player - from);
        var length = along.X * along.X + along.Z * along.Z;
        var foot = from + along * (length > 0 ? Math.Clamp((way.X * along.X + way.Z * along.Z) / length, 0, 1) : 0);
        return foot with { Y = Math.Clamp(player.Y, foot.Y, foot.Y + Height) };
    }

    bool IsPointInPolygon(Vector3 player)
    {
        var isInside = false;
        for (var i = 0; i < Positions.Count; i++)
        {
            var (a, b) = Wall(i);
            if (a.Z > player.Z != b.Z > player.Z && player.X < a.X + (player.Z - a.Z) * (b.X - a.X) / (b.Z - a.Z))
                isInside = !isInside;
        }
        return isInside;
    }
}
