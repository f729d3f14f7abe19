/*
 * Follows furniture from the drag to the disk. The first test drags two benches as a group against
 * the garden's border and the cottage and expects both to shift together to the nearest free
 * place. The second saves, copies, turns, undoes and removes pieces, waits until the home's file
 * holds the result, then starts a second world on the same folder. There another player must find
 * the same pieces, and the first must still have the right to furnish.
 */
extern alias server;

using System.Text.Json;
using Orvex.ZGame.Home;
using server::VexorServer.Keeping;
using Peer = server::Zproto;

namespace Play.Tests.Homes;

[Collection(nameof(RunningGame))]
public sealed class FurnishingTests
{
    static readonly Vector3 lawn = new(476, 40.6f, 407);

    /// <summary>Where one gives way, it must not push the other one in.</summary>
    [Fact]
    public void A_group_stays_between_the_cottage_and_the_border()
    {
        const float between = 6.5f;
        using var world = new LocalWorld();
        var estate = new Estate(world, "nina");
        var (west, east) = (estate.House.Add(Estate.Bench, 460, 41, 400).Uuid, estate.House.Add(Estate.Bench, 460 + between, 41, 400).Uuid);
        // The garden's own four pieces and the two benches.
        world.Until(() => Estate.Pieces.Length == 6 && Estate.Pieces.All(piece => piece.Model is { Loaded: true }));
        estate.Begin();
        Estate.Service.SelectEntities([west, east]);
        // Pairs of the wanted and the expected place of the western bench; the eastern one is
        // always 6.5 further along X. In the first, the border moves the group from 454.5 to
        // 455.75, while the cottage moves it from 413 to 410.93. In the last two, 410.93 and
        // 421.07 are equally far from 416, so 415.5 goes to one side and 416.5 to the other.
        foreach (var (wanted, nearest) in new (Vector2, Vector2)[]
        {
            // Beyond the border, and the other one beside the cottage.
            (new(454.5f, 413), new(455.75f, 410.93f)),
            // At opposite ends of the cottage.
            (new(462, 415.5f), new(462, 410.93f)),
            (new(462, 416.5f), new(462, 421.07f)),
        })
        {
            Estate.Service.SetIsDrag(true);
            // The controller sits in the middle of the group, so half the distance is added to
            // bring the western bench to the wanted X.
            Estate.Service.SetDragControllerPosition(wanted.X + between / 2, 41, wanted.Y);
            Estate.Service.SetDragControllerRotation(0, 0, 0);
            Estate.Service.SetIsDrag(false);
            world.Until(() => Estate.Pieces.All(piece => !piece.PureComponents.Get<PreviewMoveComponent>().IsDirty));
            Assert.All([(west, 0), (east, between)], piece =>
                Assert.InRange(((PlaceOf(piece.Item1) - new Vector3(nearest.X + piece.Item2, 0, nearest.Y)) with { Y = 0 }).Length, 0, 0.01f));
        }
        Estate.Do("Leave");
        estate.End();

        static Vector3 PlaceOf(long uuid) => Estate.Pieces.Single(piece => piece.Uuid == uuid).GetPreviewPosition();
    }

    [Fact]
    public void What_is_kept_stands_there_when_client_and_server_come_back()
    {
        var folder = TestFolder.Make();
        string[] kept;
        using (var world = new LocalWorld(new() { Kept = new(folder) }))
        {
            var estate = new Estate(world, "nina");
            estate.Begin();
            estate.Place(Estate.Bench, lawn);
            Estate.Do("Save");
            // The client's piece must also have got its server uuid, and no unsaved double may be
            // left beside it.
            world.Until(() => estate.House.Pieces.Count == 5 && Estate.Pieces.Count(piece => piece.GetServerUuid() != 0) == 5 && Estate.Pieces.Length == 5);
            Assert.Contains($"{Estate.Bench} 476000 40600 407000 0", estate.Kept);

            // Turned and moved together with a copy; then something that is taken back.
            var bench = Estate.Pieces.Single(piece => (piece.GetPreviewPosition() - lawn).Length < 0.01f).Uuid;
            Scripts.Run($"Z.UIMgr.open.home_editor:Pick({bench})");
            Estate.Do("Copy");
            world.Until(() => Estate.Chosen == 1 && Estate.Pieces.Length == 6);
            estate.Drag(lawn + new Vector3(-4, 0, 0));
            // Six turns of 15 degrees make 90. The quaternion's Y is the sine of half of that,
            // about 0.707, which is what the kept line must end with.
            for (var i = 0; i < 6; i++)
            {
                Scripts.Run("Z.UIMgr.open.home_editor:Turn(15)");
                world.Until(() => Estate.Pieces.All(piece => !piece.PureComponents.Get<PreviewRotateComponent>().IsDirty));
            }
            Estate.Do("Save");
            world.Until(() => estate.House.Pieces.Count == 6);
            Assert.Contains($"{Estate.Bench} 472000 40600 407000 {MathF.Round(MathF.Sin(MathF.PI / 4), 3)}", estate.Kept);

            // The fence is never saved, so Undo leaves no trace of it. Removing the first bench
            // then brings six pieces down to five.
            estate.Place(Estate.Fence, lawn + new Vector3(0, 0, 6));
            Estate.Do("Undo");
            Scripts.Run($"Z.UIMgr.open.home_editor:Pick({bench})");
            Estate.Do("Remove");
            estate.End();
            world.Until(() => estate.House.Pieces.Count == 5 && Estate.Pieces.Length == 5);
            kept = estate.Kept;
            // Written within seconds, also if the server does not end well.
            world.Until(() => GardenOf(folder).Structures.Count == 5, seconds: 5);
        }

        using (var world = new LocalWorld(new() { Kept = new(folder) }))
        {
            // Somebody else comes first.
            var estate = new Estate(world, "maya");
            // Compared before anything is changed in the second world, so the pieces can only come
            // from the folder.
            Assert.Equal(kept, estate.Kept);
            Assert.True(estate.House.Home.MayFurnish(world.Server.PlayerOf("nina")));
        }

        // The file is JSON, in which the garden is a serialized message of its own; it is read
        // anew at each try of the wait.
        static Peer.InitHomeLandInfo GardenOf(string folder) =>
            Peer.InitHomeLandInfo.Parser.ParseFrom(JsonSerializer.Deserialize<KeptHome>(new KeptFiles(folder).Read("homes", "cottage"))!.Garden);
    }
}
