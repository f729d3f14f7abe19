/*
 * Changes the light and the materials of one side of a home. Decorate checks the right to furnish,
 * then either hands a single partition to Paint or merges the request into Decoration. The merged
 * state goes out through Announce, whereas a painted partition is a piece and goes out through
 * Tell.
 */
using VexorServer.World;
using Zproto;

namespace VexorServer.Homes;

// Light and colours. Everybody there sees them change.
partial class House
{
    const int Walls = 102, BrightestLight = 3000, WholeTurn = 360, Percent = 100;

    /// <summary>How it is lit and painted.</summary>
    public HomelandDecorationInfo Decoration { get; private set; } = new();

    GrpcCommunityNtf.Types.NotifyCommunityHomeLandDecorationInfo DecorationNews => new() { Request = new() { IsOuter = IsOuter, DecorationInfo = Decoration } };

    /// <param name="piece">a partition, to paint it alone</param>
    public EErrorCode Decorate(Player player, HomelandDecorationInfo wanted, long piece = 0)
    {
        if (!home.MayFurnish(player))
            return HomeError.NotAllowed;
        if (piece != 0)
            return Paint(player, piece, wanted.MaterialInfos.GetValueOrDefault(Walls)?.MaterialId ?? 0);
        // The whole request is checked before anything is changed, so one bad material leaves the
        // light as it was too.
        if (wanted.LamplightInfo is { } light && !IsLight(light) || !wanted.MaterialInfos.All(one => Paints.IsFor(one.Key, one.Value.MaterialId)))
            return HomeError.UnknownThing;
        // What the request leaves out stays: no light keeps the old one, and parts that are not
        // named keep their material.
        Decoration.LamplightInfo = wanted.LamplightInfo ?? Decoration.LamplightInfo;
        foreach (var (part, material) in wanted.MaterialInfos)
            Decoration.MaterialInfos[part] = new() { MaterialId = material.MaterialId, CharId = player.Id };
        Announce(DecorationNews);
        return EErrorCode.ErrSuccess;
    }

    EErrorCode Paint(Player player, long uuid, int paint)
    {
        // Paint relies on Decorate for the right to furnish. A request without a material for
        // Walls arrives here as paint 0.
        if (!pieces.TryGetValue(uuid, out var piece) || HomeTables.Furniture[piece.ItemId].Group != (int)EEnumStructureType.EnumStructureTypePartitionWall || !Paints.IsFor(Walls, paint))
            return HomeError.UnknownThing;
        piece.MaterialInfo = new() { MaterialId = paint, CharId = player.Id };
        Tell(piece);
        return EErrorCode.ErrSuccess;
    }

    /// <summary>
    /// A light without a colour passes; otherwise X is limited to 0 to 360, and Y and Z to 0 to
    /// 100.
    /// </summary>
    bool IsLight(HomelandLamplightInfo light) => light.LamplightLevel is >= 0 and <= BrightestLight && light.Mode is 0 or 1 && HomeTables.IsLightOf(IsOuter, light.DayNightId)
        && (light.LamplightColor is not { } colour || colour is { X: >= 0 and <= WholeTurn, Y: >= 0 and <= Percent, Z: >= 0 and <= Percent });
}
