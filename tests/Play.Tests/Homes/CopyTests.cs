/*
 * Copies a piece again and again through the editor and checks at which X the next copy comes to
 * stand. A row sets up pieces on the server, waits until the client has loaded them, picks the
 * first and presses Copy once per expected place. As the fresh copy becomes the chosen piece, the
 * next copy starts from it. Where the row ends in a full room, one more try must raise a tip and
 * add nothing.
 */
using Orvex.ZGame;
using Orvex.ZGame.Home;

namespace Play.Tests.Homes;

/// <summary>Who copies a piece, then its copy, and so on.</summary>
[Collection(nameof(RunningGame))]
public sealed class CopyTests : IDisposable
{
    const int Table = 505, Chair = 506, Cupboard = 508, Shelf = 509, Rug = 510, Lamp = 511, Picture = 514, Partition = 520;

    /// <summary>
    /// xUnit makes a new instance of the class for a row, so rows don't see one another's pieces.
    /// </summary>
    readonly LocalWorld world = new();

    public void Dispose() => world.Dispose();

    /// <summary>What stands there, the copied piece first; where its copies stand along the room; and whether there is no room for more.</summary>
    public static TheoryData<string, (int Kind, float X, float Y, float Z, float Yaw)[], float[], bool> Rows => new()
    {
        { "to the wall, then on at the other end", [(Table, 100, 10, 101, 0)], [101.5f, 103, 98.5f, 97], true },
        { "past a cupboard", [(Table, 98, 10, 101, 0), (Cupboard, 100, 10, 101, 0)], [96.5f, 101.35f, 102.85f], true },
        { "as far below the table as the first one", [(Chair, 97.4f, 10, 101.5f, 0), (Table, 98, 10, 101, 0)], [97.84f, 98.28f], false },
        { "over no rug, but below a table", [(Rug, 100, 10, 101, 0), (Table, 102, 10, 101, 0)], [102.14f, 97.86f], true },
        { "meeting another one at its corner", [(Partition, 98, 10, 101, 0), (Partition, 101, 10, 102, 90)], [100, 102], true },
        { "on the table alone", [(Lamp, 100, 10.74f, 101, 0), (Table, 100, 10, 101, 0)], [100.24f, 100.48f, 99.76f, 99.52f], true },
        { "on the wall", [(Picture, 97, 11.2f, 103.88f, 180), (Picture, 96.06f, 11.2f, 103.88f, 180)], [97.94f, 98.88f], false },
        { "from one partition to the next", [(Shelf, 97, 11.2f, 101.12f, 0), (Partition, 97, 10, 101, 0), (Partition, 99, 10, 101, 0)], [98, 99], true },
        { "askew without gaps", [(Estate.Fence, 486, 41, 408, 45)], [487.45f, 484.55f], false },
    };

    /// <summary>
    /// Steps follow the width of a piece: the table goes from 100 to 101.5 and 103, then turns to
    /// 98.5 and 97. The shelf moves by 1 along two partitions that reach from 96 to 100, so after
    /// 99 there is no wall left for it.
    /// </summary>
    [Theory]
    [MemberData(nameof(Rows))]
    public void Each_stands_beside_the_others(string where, (int Kind, float X, float Y, float Z, float Yaw)[] pieces, float[] copies, bool isFull)
    {
        const int noRoom = 1044001;
        var kind = pieces[0].Kind;
        var estate = new Estate(world, "nina", kind == Estate.Fence ? Estate.Garden : Estate.Rooms);
        // Pieces that are there already are counted too, as the fence is tried in the garden,
        // which isn't empty.
        var count = Estate.Pieces.Length + pieces.Length;
        var uuids = pieces.Select(piece => estate.House.Add(piece.Kind, piece.X, piece.Y, piece.Z, piece.Yaw).Uuid).ToArray();
        world.Until(() => Estate.Pieces.Length == count && Estate.Pieces.All(piece => piece.Model is { Loaded: true }));
        estate.Begin();
        Scripts.Run($"Z.UIMgr.open.home_editor:Pick({uuids[0]})");
        foreach (var x in copies)
        {
            Estate.Do("Copy");
            // Waiting for one chosen piece makes sure that the next Copy takes the new one as its
            // start.
            world.Until(() => Estate.Pieces.Length == count + 1 && Estate.Chosen == 1);
            count++;
            Assert.True(Estate.Pieces.Any(piece => piece.BaseId == kind && MathF.Abs(piece.GetPreviewPosition().X - x) < 0.01f),
                $"{where}: {x} is not in {string.Join(' ', Estate.Pieces.Where(piece => piece.BaseId == kind).Select(piece => piece.GetPreviewPosition()))}");
        }
        if (isFull)
        {
            Estate.Do("Copy");
            // The script gives 0 while no tip is open, so the wait goes on until this very tip
            // appears.
            world.Until(() => Scripts.Eval<int>("local tips = Z.UIMgr.open.tips return tips and tips.tip and tips.tip.id or 0") == noRoom);
        }
        estate.End();
        // Closing the editor must not change the number, and the refused copy must not have left a
        // piece.
        Assert.Equal(count, Estate.Pieces.Length);
    }
}
