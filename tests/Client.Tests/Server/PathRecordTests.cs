/*
 * Holds the server's hand-written PathRecords against the client's MemoryPack types, so that both
 * keep to one byte layout. Requests are read by the server and written again by the client,
 * replies are written by the server and read by the client, and both directions are compared with
 * fixed hex strings. Damaged records must be refused: TryRead returns false, while the client's
 * reader throws.
 */
extern alias server;

using MemoryPack;
using Orvex.Scripts.PathFinding;
using server::VexorServer.Paths;

namespace Client.Tests;

/// <summary>Client and server write the records of a way each in its own manner.</summary>
public sealed class PathRecordTests
{
    /// <summary>
    /// As the assertions below spell out, this is scene 101, player index 1, two starts and the end
    /// 7, 8, 9.
    /// </summary>
    const string Request = "04" + "65000000" + "01000000" + "02000000" + "0000803F0000004000004040" + "000080400000A0400000C040" + "0000E0400000004100001041";
    const string Reply = "03" + "00000000" + "01000000" + "02000000" + "0000803F0000004000004040" + "000080400000A0400000C040";

    [Theory]
    [InlineData(Request, 2)]
    [InlineData("04650000000000000000000000" + "0000E0400000004100001041", 0)]       // nowhere to start
    [InlineData("0465000000010000000200", 0)]
    [InlineData("046500000001000000FFFFFF7F0000E0400000004100001041", 0)]
    [InlineData("04650000000100000001000000" + "0000C07F0000004000004040" + "0000E0400000004100001041", 0)]     // no number
    [InlineData("FF", 0)]
    public void The_server_reads_what_the_client_asks(string record, int starts)
    {
        // Rows with 0 starts expect a refusal without an exception, also where the list of starts
        // is merely empty.
        var isRead = PathRecords.TryRead(Convert.FromHexString(record), out var scene, out var places, out var end);
        Assert.Equal(starts > 0, isRead);
        if (!isRead)
            return;
        Assert.Equal((101, starts, new Vector3(7, 8, 9)), (scene, places.Length, end));
        // The client must produce the very bytes the server has read. TryRead does not hand out
        // the player's index, so it is given here as 1.
        Assert.Equal(record, Convert.ToHexString(MemoryPackSerializer.Serialize(new GetPathRequest
        {
            SceneId = scene, PlayerPosIndex = 1, StartPosList = new([.. places.Select(place => new PathPoint { X = place.X, Y = place.Y, Z = place.Z })]), EndPos = new() { X = 7, Y = 8, Z = 9 },
        })));
    }

    /// <summary>Everybody waits while they are tried.</summary>
    [Fact]
    public void Nobody_asks_for_ways_from_all_over_the_land() =>
        Assert.False(PathRecords.TryRead(MemoryPackSerializer.Serialize(new GetPathRequest { StartPosList = new(new PathPoint[1000]) }), out _, out _, out _));

    [Fact]
    public void The_client_reads_what_the_server_answers()
    {
        var bytes = PathRecords.Write(1, [new(1, 2, 3), new(4, 5, 6)]);
        Assert.Equal(Reply, Convert.ToHexString(bytes));
        var read = MemoryPackSerializer.Deserialize<GetPathReply>(bytes);
        Assert.Equal((1, 2, 6), (read.SuccessIndex, read.PathPoints.Count, read.PathPoints[1].Z));
        // 255 alone is MemoryPack's mark for a null object. It must still become an empty reply,
        // because callers read its members straight away.
        var none = MemoryPackSerializer.Deserialize<GetPathReply>([255]);
        Assert.Equal((0, 0), (none.SuccessIndex, none.PathPoints.Count));
    }

    /// <summary>
    /// A count of points larger than the bytes that follow must end in MemoryPack's own exception
    /// or one derived from it.
    /// </summary>
    [Theory]
    [InlineData("04" + "00000000")]
    [InlineData("03" + "00000000" + "01000000" + "FFFFFF7F" + "0000803F")]
    [InlineData("03" + "00000000" + "01000000" + "02000000" + "0000803F0000004000004040")]
    public void A_damaged_answer_is_none(string record) =>
        Assert.ThrowsAny<MemoryPackSerializationException>(() => MemoryPackSerializer.Deserialize<GetPathReply>(Convert.FromHexString(record)));
}
