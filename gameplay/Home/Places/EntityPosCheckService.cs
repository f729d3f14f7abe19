/*
 * Keeps one box for the ground that may be furnished and, on a plot outdoors, one for the house on
 * it. EnterEditStateMessage fills or empties them, together with the passages from the gates.
 * Check asks whether a place is allowed as it is, while Fit looks for the nearest shift that makes
 * it so. Without a ground box Check refuses everything and Fit gives back what it was given.
 */
using DAraz;
using Halvor;
using Halvor.Table;
using Orvex.ZGame.DI;
using Tiderun;
using VeltEngine.Walking;

namespace Orvex.ZGame.Home;

/// <summary>The plot round a house, or the inside of one. Nothing fits anywhere while nobody edits.</summary>
[RegisterService]
public sealed partial class EntityPosCheckService : DisposableBase, IEntityPosCheck
{
    const float CentimetresToMetres = 0.01f;

    /// <summary>What is kept is rounded, and may stand so far in a wall.</summary>
    const float Slack = 0.005f;

    readonly ISceneService sceneService_;

    /// <summary>From where players come in to each gate.</summary>
    readonly List<Passage> ways_ = [];

    EditBox? land_, house_;

    public EntityPosCheckService(ISubscriber<EnterEditStateMessage> edits, ISubscriber<PlayerEnterHomelandEditState> entries, ISceneService sceneService)
    {
        sceneService_ = sceneService;
        edits.Subscribe(onEnterEditState).DisposeWith(this);
        entries.Subscribe(_ => LookAround()).DisposeWith(this);
    }

    /// <summary>
    /// HomeLookAt is scaled to metres: 150 gives a point 1.5 above the ground.
    /// </summary>
    public Vector3 LandLookAtPosOffset => new(0, ZGlobalMgr<GlobalHome>.Instance.HomeLookAt * CentimetresToMetres, 0);

    /// <summary>
    /// Outdoors both boxes must be known, or the answer is no; in rooms the ground box is enough.
    /// </summary>
    public bool Check(Vector3 pos) => sceneService_.GetCurStage() switch
    {
        EStageType.CommunityDungeon => land_ is { } land && house_ is { } house && land.Holds(pos) && !house.IsOver(pos),
        EStageType.HomelandDungeon => land_?.Holds(pos) ?? false,
        _ => false,
    };

    public bool Check(HouseItemEnt item, Vector3 pos, Quaternion turn)
    {
        // The server judges what it is sent.
        return Check(new(Sent(pos.X), Sent(pos.Y), Sent(pos.Z)), turn, EntityService.HalfOf(item.Model));

        static float Sent(float metres) => EntityService.FromServer(EntityService.ToServer(metres));
    }

    /// <summary>
    /// The boxes are asked about the point alone; turn and half count only against the passages.
    /// </summary>
    public bool Check(Vector3 pos, Quaternion turn, Vector3 half)
    {
        if (!Check(pos))
            return false;
        foreach (var way in ways_)
            if (way.IsBlockedBy(pos, turn, half))
                return false;
        return true;
    }

    /// <summary>
    /// Asks for a shift of zero, so what comes back is the correction itself; if there is none, pos
    /// stays as it was.
    /// </summary>
    public Vector3 Fit(Vector3 pos, Vector2 half) => pos + (Fit(Vector3.Zero, [(pos, half)]) ?? Vector3.Zero);

    public Vector3? Fit(Vector3 way, ReadOnlySpan<(Vector3 Place, Vector2 Half)> pieces)
    {
        if (land_ is not { } land)
            return way;
        // Starts without limits, and each piece narrows the range of shifts that keep them all on
        // the ground. With no pieces the way comes back unchanged.
        var (low, high) = (Vector3.One * float.MinValue, Vector3.One * float.MaxValue);
        Span<(Vector3 Low, Vector3 High)> walls = stackalloc (Vector3, Vector3)[house_ == null ? 0 : pieces.Length];
        for (var i = 0; i < pieces.Length; i++)
        {
            var (place, half) = pieces[i];
            var inside = land.WaysInto(place, half);
            (low, high) = (Vector3.Max(low, inside.Low), Vector3.Min(high, inside.High));
            // The negative half widens the house by the piece, which gives the shifts at which the
            // two would overlap.
            if (house_ is { } house)
                walls[i] = house.WaysInto(place, -half);
        }
        var (kept, nearest, least) = (Vector3.Max(low, Vector3.Min(high, way)), (Vector3?)null, float.MaxValue);
        // Straight out of the house, or to where two pieces touch its walls.
        for (var i = -1; i < 2 * walls.Length; i++)
            for (var j = -1; j < 2 * walls.Length; j++)
            {
                var end = new Vector3(i < 0 ? kept.X : SideOf(walls[i / 2], i).X, way.Y, j < 0 ? kept.Z : SideOf(walls[j / 2], j).Z);
                // If the pieces need more room than there is, low exceeds high and no end passes,
                // so the result is null. Of equally near ends the first wins.
                if ((end - way).SquaredLength is var distance && distance < least && IsBetween(end, low, high, Slack) && IsFree(end, walls))
                    (nearest, least) = (end, distance);
            }
        return nearest;

        static Vector3 SideOf((Vector3 Low, Vector3 High) walls, int side) => side % 2 == 0 ? walls.Low : walls.High;

        static bool IsFree(Vector3 way, ReadOnlySpan<(Vector3 Low, Vector3 High)> walls)
        {
            // The slack is negative here, so a piece that just touches a wall counts as free;
            // otherwise the ends taken from the walls would fail their own test.
            foreach (var (low, high) in walls)
                if (IsBetween(way, low, high, -Slack))
                    return false;
            return true;
        }

        static bool IsBetween(Vector3 way, Vector3 low, Vector3 high, float slack) =>
            way.X >= low.X - slack && way.X <= high.X + slack && way.Z >= low.Z - slack && way.Z <= high.Z + slack;
    }

    void onEnterEditState(EnterEditStateMessage edit)
    {
        // Cleared on leaving as well as on entering, so passages of an earlier scene don't pile
        // up.
        ways_.Clear();
        if (!edit.IsEnter)
        {
            (land_, house_) = (null, null);
            return;
        }
        TakeWays();
        if (sceneService_.GetCurStage() == EStageType.CommunityDungeon)
            TakePlot(edit.LandId);
        else if (sceneService_.GetHousingTypeConfig() is { } rooms)
            (land_, middle_) = (new EditBox(rooms.HousingPosition, rooms.HousingSize), rooms.EditorCameraPoint);
        LookAround();
    }

    void TakeWays()
    {
        var scene = SceneConfigMgr.Instance;
        // Without a point of arrival there is nowhere for a passage to lead, and none is kept.
        if (!SceneTableBase.Rows.TryGetValue(scene.CurrentSceneId, out var row) || !scene.TryGetScenePointEntity(row.BornId, out var born, true))
            return;
        // A zone counts as a gate if its option is a number found in the transfer table.
        foreach (var zone in scene.SceneEntity.Zone.Values)
            if (int.TryParse(zone.OptionData, out var transfer) && TransferTableBase.Rows.ContainsKey(transfer))
                ways_.Add(new(zone.Position.ToVector3(), born.Position.ToVector3(), zone.ZoneParam[0] / 2, ZGlobalMgr<Global>.Instance.MoveStepOffset));
    }

    void TakePlot(int landId)
    {
        // Goes from the land to its plot type, which holds the sizes; the boxes change only when
        // both rows are found.
        if (!ResidentialDistrictsBase.Rows.TryGetValue(landId, out var plot))
            return;
        if (!PlotTypeBase.Rows.TryGetValue(plot.PlotType, out var type))
        {
            ZDebug.LogError("地块配置错误, id={0}", landId);
            return;
        }
        (land_, house_, middle_) = (new EditBox(plot.PlotPosition, type.Size), new EditBox(plot.HousingPosition, new(type.HousingSize.X, type.HousingSize.Y, 0)), type.EditorCameraPoint);
    }
}
