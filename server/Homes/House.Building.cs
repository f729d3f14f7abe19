using Google.Protobuf;
using VexorServer.Calls;
using VexorServer.Net;
using VexorServer.World;
using Zgardens;
using Zproto;

namespace VexorServer.Homes;

// A loom takes its time for a rug. Whoever comes first rolls it out.
partial class House
{
    const int Loom = 517, Rug = 510, Build = 1, BuildGroup = 1, WeavingTime = 40;

    CommunityBuildFurnitureInfo? rug;

    /// <summary>What is on the loom, to be kept.</summary>
    public byte[]? OnLoom
    {
        get => rug?.ToByteArray();
        set
        {
            rug = value == null ? null : CommunityBuildFurnitureInfo.Parser.ParseFrom(value);
            // The clock was set back since it was begun.
            if (rug?.StartTime > Seconds)
                rug.EndTime = Seconds;
        }
    }

    GrpcCommunityNtf.Types.NotifyHomelandBuildFurnitureOp LoomNews => new()
    {
        Request = new()
        {
            HomelandId = home.Id, IsOuter = IsOuter,
            BuildFurnitureInfos =
            {
                rug != null ? new NotifyBuildFurnitureOp { OpType = BuildFurnitureOpType.BuildFurnitureOpAdd, Furniture = rug }
                    : new NotifyBuildFurnitureOp { OpType = BuildFurnitureOpType.BuildFurnitureOpDelete, Furniture = new() { BuildUuid = Build, FurnitureId = Rug } },
            },
        },
    };

    public IEnumerable<CommunityBuildFurnitureInfo> BuildsOf(int group) => group == BuildGroup && rug != null ? [rug] : [];

    EErrorCode Weave(Player player, Deed deed)
    {
        if (!home.MayFurnish(player))
            return HomeError.NotAllowed;
        if (deed == Deed.Weave && rug == null)
        {
            rug = new() { BuildUuid = Build, FurnitureId = Rug, FurnitureCount = 1, CharId = player.Id, StartTime = Seconds, EndTime = Seconds + WeavingTime };
            Announce(LoomNews);
            return EErrorCode.ErrSuccess;
        }
        if (deed != Deed.Take || rug == null || Seconds < rug.EndTime)
            return HomeError.Busy;
        if (pieces.Count >= HomeTables.LimitOf(IsOuter))
            return HomeError.TooMany;
        Add(Rug, player.Place.X, player.Place.Y, player.Place.Z, player.Place.Dir);
        rug = null;
        Announce(LoomNews);
        return EErrorCode.ErrSuccess;
    }

    /// <summary>For one who had no such connection for a while: nobody keeps the news for him.</summary>
    public void TellAnew(Link gateway)
    {
        gateway.Send(Methods.Write(DecorationNews));
        gateway.Send(Methods.Write(LoomNews));
    }

    /// <summary>News of homes come over the connection of the sign-in.</summary>
    void Announce(IMessage news)
    {
        var frame = Methods.Write(news);
        foreach (var player in scene.Players)
            player.Gateway?.Send(frame);
    }
}
