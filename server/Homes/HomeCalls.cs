/*
 * Lets clients look at and change the home whose garden or rooms they are in. Each handler takes
 * the house from the player's scene, so elsewhere it answers with an error or, for furniture in
 * the making, an empty list.
 */
using VexorServer.Calls;
using VexorServer.World;
using Zhomes;
using Zproto;

namespace VexorServer.Homes;

static class HomeCalls
{
    /// <summary>In one call.</summary>
    const int MostOps = 100;

    public static void Register(Services services)
    {
        services.On<Zproto.World.Types.CommunityGetHomeLandBaseInfo>("World", "CommunityGetHomeLandBaseInfo", (link, _) => link.Player!.Scene.House is { } house
            ? new CommunityGetHomeLandBaseInfoReply { HomelandBaseInfo = house.Home.Describe() } : new CommunityGetHomeLandBaseInfoReply { ErrCode = HomeError.UnknownThing });
        services.On<DecorateRequest>("Homes", "Decorate", (link, call) => new DecorateReply { Result = link.Player!.Scene.House?.Decorate(link.Player, call.Info ?? new(), call.Piece) ?? HomeError.NotAllowed });
        services.On<Zproto.World.Types.GetHomelandBuildFurnitureInfo>("World", "GetHomelandBuildFurnitureInfo",
            (link, call) => new GetHomelandBuildFurnitureInfoReply { FurnitureInfo = { link.Player!.Scene.House?.BuildsOf(call.VRequest?.BuildType ?? 0) ?? [] } });
        services.On<Zproto.World.Types.UpdateStructure>("World", "UpdateStructure", (link, call) => Update(link.Player!, call.VRequest ?? new()));
    }

    static CommunityGrainUpdateStructureReply Update(Player player, UpdateStructureRequest request)
    {
        // The home's id is compared as well, so a request meant for another home changes nothing
        // here.
        if (player.Scene.House is not { } house || request.HomeId != house.Home.Id || !house.Home.MayFurnish(player))
            return new() { ErrCode = HomeError.NotAllowed };
        // Too many are refused as a whole: of 101 none is done. Otherwise they run in the order
        // sent, with one result for each.
        return request.Ops.Count > MostOps ? new() { ErrCode = HomeError.TooMany } : new() { Structures = { request.Ops.Select(op => house.Do(player, op)) } };
    }
}
