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
            world.Until(() => estate.House.Pieces.Count == 5 && Estate.Pieces.Count(piece => piece.GetServerUuid() != 0) == 5 && Estate.Pieces.Length == 5);
            Assert.Contains($"{Estate.Bench} 476000 40600 407000 0", estate.Kept);

            // Turned and moved together with a copy; then something that is taken back.
            var bench = Estate.Pieces.Single(piece => (piece.GetPreviewPosition() - lawn).Length < 0.01f).Uuid;
            Scripts.Run($"Z.UIMgr.open.home_editor:Pick({bench})");
            Estate.Do("Copy");
            world.Until(() => Estate.Chosen == 1 && Estate.Pieces.Length == 6);
            estate.Drag(lawn + new Vector3(-4, 0, 0));
            for (var i = 0; i < 6; i++)
            {
                Scripts.Run("Z.UIMgr.open.home_editor:Turn(15)");
                world.Until(() => Estate.Pieces.All(piece => !piece.PureComponents.Get<PreviewRotateComponent>().IsDirty));
            }
            Estate.Do("Save");
            world.Until(() => estate.House.Pieces.Count == 6);
            Assert.Contains($"{Estate.Bench} 472000 40600 407000 {MathF.Round(MathF.Sin(MathF.PI / 4), 3)}", estate.Kept);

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
            Assert.Equal(kept, estate.Kept);
            Assert.True(estate.House.Home.MayFurnish(world.Server.PlayerOf("nina")));
        }

        static Peer.InitHomeLandInfo GardenOf(string folder) =>
            Peer.InitHomeLandInfo.Parser.ParseFrom(JsonSerializer.Deserialize<KeptHome>(new KeptFiles(folder).Read("homes", "cottage"))!.Garden);
    }
}
