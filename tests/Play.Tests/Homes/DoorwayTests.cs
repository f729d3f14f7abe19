/*
 * Keeps the way through the doors open, in the client's view and in the server's. The first test
 * puts pieces near a door and compares the server's answer to an update with the mark the client
 * shows on the chosen piece. The second takes a bed that already blocks the door and saves it at a
 * bad and at a good place. The last lets the player walk between cupboards that the server has
 * just accepted, and out into the garden.
 */
extern alias server;

using Orvex.ZGame;
using Orvex.ZGame.Home;
using Peer = server::Zproto;

namespace Play.Tests.Homes;

/// <summary>Whoever comes in can go on, and out again.</summary>
[Collection(nameof(RunningGame))]
public sealed class DoorwayTests : IDisposable
{
    const int Bed = 504, Stool = 507, Cupboard = 508, Shelf = 509, Rug = 510, Picture = 514, Partition = 520;

    readonly LocalWorld world = new();

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Height and kind count as well as place: over the door a picture fits at 11.85 but not at
    /// 11.2, and a rug may lie where a stool may not stand.
    /// </summary>
    [Theory]
    [InlineData(Estate.Rooms)]
    [InlineData(Estate.Garden)]
    public void What_the_server_refuses_before_a_door_is_shown_so(int scene)
    {
        (int Kind, float X, float Y, float Z, float Yaw, bool Fits)[] pieces = scene == Estate.Rooms
            ?
            [
                (Bed, 100, 10, 97.2f, 90, false),
                (Bed, 100, 10, 99.9f, 0, true),
                // Beside the door, until a corner reaches into the way.
                (Bed, 101.3f, 10, 97.5f, 0, true),
                (Bed, 101.3f, 10, 97.5f, 45, false),
                (Stool, 100, 10, 98.2f, 0, false),
                (Partition, 100, 10, 96.25f, 0, false),
                (Rug, 100, 10, 97.5f, 30, true),
                (Picture, 100, 11.85f, 96.13f, 0, true),
                (Picture, 100, 11.2f, 96.13f, 0, false),
                (Shelf, 100, 12, 96.27f, 0, true),
            ]
            :
            [
                (Estate.Bench, 465.5f, 41.5f, 423, 0, false),
                // Where one comes out of the village.
                (Estate.BirdHouse, 463.6f, 41.5f, 424.9f, 0, false),
                (Estate.Fence, 469, 41.5f, 423, 0, true),
                (Estate.Bench, 476, 40.6f, 407, 0, true),
            ];
        var estate = new Estate(world, "nina", scene);
        estate.Begin();
        foreach (var (kind, x, y, z, yaw, fits) in pieces)
        {
            // As a home has kept it from before.
            var piece = estate.House.Add(kind, x, y, z, yaw);
            world.Until(() => Estate.Pieces.Any(one => one.Uuid == piece.Uuid && one.Model is { Loaded: true }));
            // The mark is read from a piece that is being edited, so it is chosen first and given
            // a moment to be checked.
            Estate.Service.SelectEntities([piece.Uuid]);
            new Walker(world).Pass(0.05f);
            var model = (ZModelHouseItem)Estate.Pieces.Single(one => one.Uuid == piece.Uuid).Model!;
            // An update that changes nothing still has the server judge the place, which Add did
            // not refuse.
            var answer = estate.House.Do(estate.Owner, new() { OpType = Peer.StructureOpType.Update, Structure = piece.Clone() }).ErrCode;
            // The piece is part of both tuples just so that a failure names it.
            Assert.Equal((piece, fits, fits), (piece, answer == Peer.EErrorCode.ErrSuccess, !model.PureComponents.Get<ModelDisplayComponent>().IsPosInvalid));
            Estate.Service.CancelSelectEntities();
            // The next piece must be judged without this one in its way.
            estate.House.Do(estate.Owner, new() { OpType = Peer.StructureOpType.Delete, Structure = new() { Uuid = piece.Uuid } });
        }
        estate.End();
    }

    [Fact]
    public void A_bed_that_stood_there_before_can_only_be_taken_elsewhere()
    {
        var (door, there) = (new Vector3(100, 10, 97.4f), new Vector3(98, 10, 101));
        var estate = new Estate(world, "nina", Estate.Rooms);
        var bed = estate.House.Add(Bed, door.X, door.Y, door.Z);
        world.Until(() => Estate.Pieces is [{ Model.Loaded: true }]);
        estate.Begin();
        Scripts.Run($"Z.UIMgr.open.home_editor:Pick({bed.Uuid})");
        // Only 0.3 further along both axes, 100.3, 97.7 is still in the way of the door.
        estate.Drag(door + new Vector3(0.3f, 0, 0.3f));
        Estate.Do("Save");
        // After the refused save the bed is still chosen, and the server has it at its old place.
        Assert.Equal((1, door), (Estate.Chosen, Estate.PlaceOf(bed)));
        estate.Drag(there);
        Estate.Do("Save");
        // Add returned the structure that the house itself holds, so the saved move shows up in
        // it.
        world.Until(() => Estate.PlaceOf(bed) == there);
        estate.End();
    }

    [Fact]
    public void One_passes_between_cupboards_as_near_as_they_may_stand()
    {
        var estate = new Estate(world, "nina", Estate.Rooms);
        // Two rows, 1.78 apart from centre to centre, leave the gap around x = 100 that he must
        // pass.
        foreach (var x in (float[])[99.11f, 100.89f])
            foreach (var z in (float[])[96.75f, 97.96f])
            {
                // Half of the 90 degree turn goes into the quaternion, so the cupboards stand
                // turned by a quarter.
                var (sin, cos) = MathF.SinCos(MathF.PI / 4);
                var answer = estate.House.Do(estate.Owner, new()
                {
                    OpType = Peer.StructureOpType.Add,
                    Structure = new() { ItemId = Cupboard, Position = new() { X = (int)(x * 1000), Y = 10_000, Z = (int)(z * 1000) }, Quaternion = new() { Y = sin, W = cos } },
                });
                Assert.Equal(Peer.EErrorCode.ErrSuccess, answer.ErrCode);
            }
        world.Until(() => Estate.Pieces.Length == 4 && Estate.Pieces.All(piece => piece.Model is { Loaded: true }));
        var walker = new Walker(world) { Reach = 0.3f };
        walker.GoTo(100, 101);
        // Back through the same gap to the door; arriving in the garden proves that he got through
        // both ways.
        walker.GoTo(100, 96.4f);
        world.StepUntil(() => estate.Owner.Scene.Id == Estate.Garden);
    }
}
