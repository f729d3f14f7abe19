using Google.Protobuf;
using VexorServer.Calls;
using VexorServer.World;
using Zgardens;
using Zproto;

namespace VexorServer.Homes;

// A loom takes its time for a rug. Whoever comes first rolls it out.
partial class House
{
    const int Loom = 517, Rug = 510, BuildGroup = 1, WeavingTime = 40;

    CommunityBuildFurnitureInfo? rug;

    /// <summary>What is on the loom, to be kept.</summary>
    public byte[]? OnLoom
    {
        get => rug?.ToByteArray();
        set => rug = value == null ? null : CommunityBuildFurnitureInfo.Parser.ParseFrom(value);
    }

    public IEnumerable<CommunityBuildFurnitureInfo> BuildsOf(int group) => group == BuildGroup && rug != null ? [rug] : [];

    EErrorCode Weave(Player player, Deed deed)
    {
        if (!home.MayFurnish(player))
            return HomeError.NotAllowed;
        if (deed == Deed.Weave && rug == null)
        {
            rug = new() { BuildUuid = 1, FurnitureId = Rug, FurnitureCount = 1, CharId = player.Id, StartTime = Seconds, EndTime = Seconds + WeavingTime };
            TellBuild(BuildFurnitureOpType.BuildFurnitureOpAdd, rug);
            return EErrorCode.ErrSuccess;
        }
        if (deed != Deed.Take || rug == null || Seconds < rug.EndTime)
            return HomeError.Busy;
        if (pieces.Count >= HomeTables.LimitOf(IsOuter))
            return HomeError.TooMany;
        Add(Rug, player.Place.X, player.Place.Y, player.Place.Z, player.Place.Dir);
        TellBuild(BuildFurnitureOpType.BuildFurnitureOpDelete, rug);
        rug = null;
        return EErrorCode.ErrSuccess;
    }

    void TellBuild(BuildFurnitureOpType change, CommunityBuildFurnitureInfo build) => Announce(new GrpcCommunityNtf.Types.NotifyHomelandBuildFurnitureOp
    {
        Request = new() { HomelandId = home.Id, IsOuter = IsOuter, BuildFurnitureInfos = { new NotifyBuildFurnitureOp { OpType = change, Furniture = build } } },
    });

    /// <summary>News of homes come over the connection of the sign-in.</summary>
    void Announce(IMessage news)
    {
        var frame = Methods.Write(news);
        foreach (var player in scene.Players)
            player.Gateway?.Send(frame);
    }
}
