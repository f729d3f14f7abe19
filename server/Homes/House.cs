/*
 * Keeps the furniture of one side of a home and stands in its scene as an actor, whose attribute
 * map shows the pieces to clients. Do takes a player's request, lets Check judge it, and then
 * adds, moves or removes a piece. Pieces set up by the server and restored ones skip Check and go
 * straight to the private Add. Whoever changes a piece has to call Tell afterwards, or the map is
 * not put anew. Keep and Restore carry pieces and decoration over, but neither removed pieces nor
 * the loom, which has OnLoom.
 */
using Google.Protobuf;
using VeltEngine.Walking;
using VexorServer.World;
using Zproto;
using Quaternion = VeltEngine.Quaternion;
using Vector3 = VeltEngine.Vector3;

namespace VexorServer.Homes;

/// <summary>One side of a home, the garden or the rooms, with all that stands there.</summary>
sealed partial class House : Actor
{
    const int Kind = 1, FirstId = 700_000;
    const float Thousandths = 1000;

    /// <summary>How far a rotation's length may be from 1.</summary>
    const float Slack = 0.01f;

    /// <summary>
    /// Shared by all houses, so that two of them do not give out the same uuid. It is not kept,
    /// which is why restored pieces are numbered anew.
    /// </summary>
    static long lastPiece;

    readonly Home home;
    readonly Plot plot;
    readonly Scene scene;

    /// <summary>From where players come in to each gate.</summary>
    readonly Passage[] ways;

    readonly Dictionary<long, Structure> pieces = [];

    /// <summary>What was taken away last, as much as may stand here.</summary>
    readonly OrderedDictionary<long, Structure> removed = [];

    public House(Home home, Plot plot, Scene scene, bool isOuter)
    {
        (this.home, this.plot, this.scene, IsOuter) = (home, plot, scene, isOuter);
        // The garden gets 700000 and the rooms 700001.
        Id = FirstId + (isOuter ? 0 : 1);
        Place = Target = plot.Foot;
        // Reckoned once from the scene's gates; IsInTheWay tests furniture against them so that no
        // gate is blocked.
        ways = [.. SceneTables.Gates(scene.Id).Select(gate => new Passage(Of(gate.Foot), Of(scene.Born), gate.Radius, HomeTables.Step))];
        scene.Add(this);
        scene.House = this;
        // Comes before the first Tell, which puts pieces into this map.
        PutMap(EAttrType.AttrCommunityDataMap);
    }

    public override EEntityType Type => EEntityType.EntCommunityHouse;

    public override long Id { get; }

    public Home Home => home;

    public bool IsOuter { get; }

    public IReadOnlyDictionary<long, Structure> Pieces => pieces;

    /// <summary>Puts something there that nobody has to ask for.</summary>
    public Structure Add(int item, float x, float y, float z, float yaw = 0)
    {
        // A rotation about Y needs half the angle in radians, hence 360 and not 180: a yaw of 90
        // gives a quarter of PI, so Y and W are both about 0.707.
        var half = yaw % 360 * MathF.PI / 360;
        return Add(new()
        {
            ItemId = item, Position = new() { X = (int)(x * Thousandths), Y = (int)(y * Thousandths), Z = (int)(z * Thousandths) },
            Quaternion = new() { Y = MathF.Sin(half), W = MathF.Cos(half) },
        });
    }

    /// <summary>Does one thing that a player asks for, or says why not. What has changed, all here are told.</summary>
    public CommunityUpdateStructureReplyOpt Do(Player player, StructureOp op)
    {
        var answer = new CommunityUpdateStructureReplyOpt { StructureOp = op };
        if (op.Structure is not { } wanted)
            answer.ErrCode = HomeError.UnknownThing;
        else if (op.OpType == StructureOpType.Add)
        {
            // By its uuid comes back what was removed, and what has grown on it.
            var piece = wanted.Uuid != 0 ? removed.GetValueOrDefault(wanted.Uuid)
                : new() { ItemId = wanted.ItemId, Position = wanted.Position, Quaternion = wanted.Quaternion, CharId = player.Id };
            // A new piece has the place that the client wants, but one that comes back has the
            // place it was removed from. Both are checked, as the rules of place hold for either.
            answer.ErrCode = piece == null ? HomeError.UnknownThing : Check(piece, piece.ItemId);
            if (answer.ErrCode == EErrorCode.ErrSuccess && pieces.Count >= HomeTables.LimitOf(IsOuter))
                answer.ErrCode = HomeError.TooMany;
            if (answer.ErrCode == EErrorCode.ErrSuccess)
            {
                // Taken out by the old uuid, so that it comes back once. For a new piece this is
                // 0, which no piece has, and nothing is removed.
                removed.Remove(wanted.Uuid);
                (piece!.ClientUuid, piece.OperatorCharId) = (wanted.ClientUuid, player.Id);
                // The answer carries the piece itself instead of the request, as this is where the
                // client learns its new uuid.
                answer.StructureOp = new() { OpType = op.OpType, Structure = Add(piece) };
            }
        }
        else if (op.OpType is not (StructureOpType.Update or StructureOpType.Delete) || !pieces.TryGetValue(wanted.Uuid, out var piece))
            answer.ErrCode = HomeError.UnknownThing;
        else if (op.OpType == StructureOpType.Delete)
            Remove(piece);
        else if ((answer.ErrCode = Check(wanted, piece.ItemId)) == EErrorCode.ErrSuccess)
        {
            (piece.Position, piece.Quaternion, piece.OperatorCharId) = (wanted.Position, wanted.Quaternion, player.Id);
            // Check has made sure that the kind is the same. Only place, turn and operator are
            // taken over, so paint, lamp and field stay as they were.
            Tell(piece);
        }
        return answer;
    }

    /// <summary>Whether somebody gets straight from one place to another, past all that stands here.</summary>
    public bool IsFree(in Place from, in Place to)
    {
        // Half a metre or so of room is needed: the way is tested with a radius of 0.3. Pieces
        // alone are looked at, not the ground.
        const float body = 0.3f;
        var way = new Passage(Of(from), Of(to), body, HomeTables.Step);
        return !pieces.Values.Any(piece => way.IsBlockedBy(Of(PlaceOf(piece)), Of(piece.Quaternion), HomeTables.Furniture[piece.ItemId].Half));
    }

    public byte[] Keep() => new InitHomeLandInfo { IsOuter = IsOuter, Structures = { pieces }, DecorationInfo = Decoration }.ToByteArray();

    /// <summary>Kinds that nobody makes any more are gone.</summary>
    public void Restore(InitHomeLandInfo kept)
    {
        // The keys of the kept map are ignored, because Add gives new uuids. Neither the limit nor
        // Check is applied here.
        Decoration = kept.DecorationInfo ?? new();
        foreach (var piece in kept.Structures.Values)
            if (HomeTables.Furniture.ContainsKey(piece.ItemId))
                Add(piece);
    }

    /// <summary>After a piece was changed.</summary>
    public void Tell(Structure piece) => Put(EAttrType.AttrCommunityDataMap, piece.Uuid, piece);

    protected override void Describe(AttrCollection attrs) => attrs.With(EAttrType.AttrId, Kind).With(EAttrType.AttrHomeId, home.Id);

    Structure Add(Structure piece)
    {
        // The uuid is the key both here and in the map, so it has to be set first. The counter
        // sits above bit 16 and the type from bit 6 on: the third piece has 3 * 65536 plus 64
        // times the type.
        piece.Uuid = ++lastPiece << 16 | (long)EEntityType.EntHouseItem << 6;
        pieces.Add(piece.Uuid, piece);
        Tell(piece);
        return piece;
    }

    void Remove(Structure piece)
    {
        pieces.Remove(piece.Uuid);
        // The key cannot be there yet, since a piece that comes back gets a new uuid. The oldest
        // goes once there are more than the limit.
        removed.Add(piece.Uuid, piece);
        if (removed.Count > HomeTables.LimitOf(IsOuter))
            removed.RemoveAt(0);
        TakeOut(EAttrType.AttrCommunityDataMap, piece.Uuid);
    }

    /// <summary>The nearest place on open ground where nothing else stands; null if there is none.</summary>
    Place? FindRoom(FurnitureRule rule, Place near)
    {
        const float step = 0.5f;
        // Columns and rows reach the plot's full width and depth to either side, so the grid
        // covers the plot from wherever in it near lies. A width of 20 gives 40 columns each way.
        var radius = rule.Radius;
        if (scene.Ground is not { } ground)
            return null;
        var (columns, rows, entrance) = ((int)(plot.Size.Width / step), (int)(plot.Size.Depth / step), ground.FloorNear(scene.Born));
        // Sorting comes first, so the costly tests run from the nearest place outwards and stop at
        // the first that passes. Places for which Straight gives null are skipped.
        return Enumerable.Range(-columns, 2 * columns + 1).SelectMany(_ => Enumerable.Range(-rows, 2 * rows + 1), (x, z) => Beside(near, x * step, z * step))
            .OrderBy(place => place.DistanceTo(near)).Select(place => ground.Straight(place, place)).FirstOrDefault(place => place is { } found && IsFree(found));

        // It must be reachable from the entrance, leave the gates' ways open and keep clear of
        // other pieces, whose height is levelled out: radii of 1 and 0.5 need 1.5 between the
        // middles. The four sides must be open as well.
        bool IsFree(Place place) => ground.Grid.CanReach(entrance, ground.FloorNear(place)) && !IsInTheWay(place, Quaternion.Identity, rule)
            && pieces.Values.All(piece => (PlaceOf(piece) with { Y = place.Y }).DistanceTo(place) >= radius + HomeTables.Furniture[piece.ItemId].Radius)
            && IsOpen(place, Beside(place, radius, 0)) && IsOpen(place, Beside(place, -radius, 0)) && IsOpen(place, Beside(place, 0, radius)) && IsOpen(place, Beside(place, 0, -radius));

        bool IsOpen(Place place, Place side) => plot.Holds(side) && ground.Straight(place, side) != null;

        static Place Beside(Place place, float x, float z) => place with { X = place.X + x, Z = place.Z + z };
    }

    bool IsInTheWay(in Place foot, in Quaternion turn, FurnitureRule rule)
    {
        foreach (var way in ways)
            if (way.IsBlockedBy(Of(foot), turn, rule.Half))
                return true;
        return false;
    }

    static Vector3 Of(in Place place) => new(place.X, place.Y, place.Z);

    static Quaternion Of(Vector4 turn) => new(turn.X, turn.Y, turn.Z, turn.W);

    /// <summary>
    /// Undoes the thousandths of Add: 1234 is 1.234. The direction is left at 0, as the turn is in
    /// the quaternion.
    /// </summary>
    static Place PlaceOf(Structure piece) => new(piece.Position.X / Thousandths, piece.Position.Y / Thousandths, piece.Position.Z / Thousandths, 0);

    EErrorCode Check(Structure wanted, int item)
    {
        if (!HomeTables.Furniture.TryGetValue(item, out var rule) || wanted.ItemId != item)
            return HomeError.UnknownThing;
        // The squared length has to lie between 0.99 and 1.01. The comparison is negated rather
        // than turned round so that NaN is refused too.
        if (wanted is not { Position: not null, Quaternion: { } turn } || !(MathF.Abs(turn.X * turn.X + turn.Y * turn.Y + turn.Z * turn.Z + turn.W * turn.W - 1) < Slack))
            return HomeError.OutsideOfHome;
        // The plot is tested against the piece's foot alone, the gates' ways against its turned
        // box. Other pieces are not looked at.
        return rule.MayStand(IsOuter) && plot.Holds(PlaceOf(wanted)) && !IsInTheWay(PlaceOf(wanted), Of(turn), rule)
            ? EErrorCode.ErrSuccess : HomeError.OutsideOfHome;
    }
}
