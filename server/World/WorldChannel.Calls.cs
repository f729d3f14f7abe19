/*
 * Answers what clients ask of the world: Register ties method names to handlers, which act on the
 * player that the link carries. Invite gives a player a token, and ConnectWorld finds the player
 * by it, puts it on the link and either resumes the held session or starts a new one.
 * LoadMapSuccess then marks the player as in the scene, and from there on Scene.Step serves them.
 * Scene changes pass through ReqSwitchScene, which checks the request, tells the client the
 * outcome and only then moves the player. Many handlers return null and, where there is something
 * to say, send a notification instead.
 */
using System.Security.Cryptography;
using VexorServer.Calls;
using VexorServer.Fights;
using VexorServer.Interactions;
using VexorServer.Net;
using VexorServer.Publisher;
using VexorServer.Quests;
using VexorServer.Rides;
using Zproto;
using Zservice;

namespace VexorServer.World;

partial class WorldChannel
{
    void Register()
    {
        // The one call here that is open before sign-in, since it is what sets link.Player. The
        // other handlers use link.Player without a check and rely on the default of signedIn.
        On<Zproto.World.Types.ConnectWorld>("ConnectWorld", ConnectWorld, signedIn: false);
        On<Zproto.World.Types.LoadMapSuccess>("LoadMapSuccess", LoadMapSuccess);
        On<Nothing>("TransferLoadingEnd", (link, _) =>
        {
            link.Player!.EndTransfer();
            return null;
        });
        On<Zproto.World.Types.SetAoiSyncUserCount>("SetAoiSyncUserCount", SetAoiSyncUserCount);
        On<Zproto.World.Types.ReqSwitchScene>("ReqSwitchScene", ReqSwitchScene);
        On<Zproto.World.Types.ChangeCharFunctionState>("ChangeCharFunctionState", (link, call) => new ResultCode { Code = link.Player!.ChangeState(call.StateType) });
        On<Zproto.World.Types.NewMove>("NewMove", NewMove);
        On<Zproto.World.Types.SyncSceneArea>("SyncSceneArea", (link, call) =>
        {
            link.Player!.Area = call.SceneAreaId;
            return null;
        });
        On<Zproto.World.Types.PlayAction>("PlayAction", PlayAction);
        On<Zproto.World.Types.UserDoAction>("UserDoAction", (link, call) =>
        {
            // Other strings, and players who cannot travel just now, are passed over without an
            // error.
            if (call.VSelectedStr == "AutoTeleportToSafeArea" && link.Player is { CanTravel: true } player)
                player.HelpOut();
            return null;
        });
        On<Zproto.World.Types.PlayEmote>("PlayEmote", PlayEmote);
        On<Zproto.World.Types.ReqServerTime>("ReqServerTime", ReqServerTime);
        On<Zproto.World.Types.GMCommand>("GMCommand", Command);
        On<Zproto.World.Types.QueryPayProductMoneyType>("QueryPayProductMoneyType", Shop.Prices);

        FightCalls.Register(services);
        InteractionCalls.Register(services);
        QuestCalls.Register(services);
        RideCalls.Register(services);
        Fishing.FishingCalls.Register(services);
        Company.CompanyCalls.Register(services);
        LifeCalls.Register(services);
        Homes.HomeCalls.Register(services);
        Homes.GardenCalls.Register(services);

        void On<T>(string method, Func<Link, T, Google.Protobuf.IMessage?> handle, bool signedIn = true) where T : Google.Protobuf.IMessage =>
            services.On("World", method, handle, signedIn);
    }

    /// <summary>What a client needs to know to come here.</summary>
    public NotifyEnterWorldRequest Invite(Player player)
    {
        // Each invitation replaces the token of the one before. ConnectWorld does not use it up,
        // so a client that lost its connection can name it again.
        player.EnterToken = RandomNumberGenerator.GetHexString(32);
        return new()
        {
            AccountId = player.AccountId,
            Token = player.EnterToken,
            SceneIp = "127.0.0.1",
            ScenePort = Port,
            Transform = new() { SceneId = player.Scene.Id, SceneGuid = player.Scene.Guid },
            SceneLineData = new() { LineId = 1, SceneGuid = player.Scene.Guid },
        };
    }

    ConnectWorldResult ConnectWorld(Link link, Zproto.World.Types.ConnectWorld call)
    {
        var request = call.VRequest;
        if (request == null || request.Token.Length == 0 || players.Values.FirstOrDefault(p => p.EnterToken == request.Token) is not { } player)
            return new() { ErrCode = EErrorCode.ErrUserNotExist };

        // Nobody plays two at once.
        if (link.Player != player)
            OnClosed(link);
        link.Player = player;
        // Resuming takes the same session token and an unbroken row of kept frames. If 5 to 9 are
        // kept, a client that has 4 can go on, but one that has 3 cannot, because frame 4 is gone;
        // it gets a new session.
        if (player.Session is { } held && held.Token == request.SessionToken && held.CanResumeAfter(request.AckServerSequence))
        {
            // Drops the frames that the client has, sends the rest again and closes an older link.
            // LastUp in the answer tells the client which of its own frames were processed.
            held.Attach(link, request.AckServerSequence);
            return new() { Result = WorldReconnectStatus.FastReconnect, AckClientSequence = held.LastUp, SessionToken = held.Token, ConnectGuid = player.ConnectGuid };
        }

        player.Session?.Link?.Close();
        player.Forget();
        player.Session = new(RandomNumberGenerator.GetHexString(32), options.Dictionary);
        // Has to come before the notifications below, so that their frames have a link to go out
        // on. A new session has nothing kept, hence 0.
        player.Session.Attach(link, 0);
        // Changes only with a new session; a resumed one answers with the same value.
        player.ConnectGuid = Guid.NewGuid().ToString("N");
        player.MakeRoom();
        player.ShowData();
        player.Notify("WorldNtf", "EnterGame");
        player.ShowScene();
        return new() { Result = WorldReconnectStatus.NewSession, SessionToken = player.Session.Token, ConnectGuid = player.ConnectGuid };
    }

    /// <summary>A client that comes back tells it again.</summary>
    ResultCode LoadMapSuccess(Link link, Zproto.World.Types.LoadMapSuccess call)
    {
        var player = link.Player!;
        // Zero or less leaves the limit as it was, unlike in SetAoiSyncUserCount.
        if (call.VParam?.AoiSyncCount > 0)
            player.SightLimit = call.VParam.AoiSyncCount;
        // Until this is set, Scene.Step neither shows the player anything nor checks gates for
        // them.
        player.IsInScene = true;
        arriving.Add(player);
        return new();
    }

    static ResultCode SetAoiSyncUserCount(Link link, Zproto.World.Types.SetAoiSyncUserCount call)
    {
        // A negative count becomes 0, which hides all other characters; monsters and the rest are
        // not limited by it.
        link.Player!.SightLimit = Math.Max(call.VCount, 0);
        return new();
    }

    Google.Protobuf.IMessage? ReqSwitchScene(Link link, Zproto.World.Types.ReqSwitchScene call)
    {
        var (player, target) = (link.Player!, call.Resp?.TransferParam);
        // Null if the player cannot travel, may not use this transfer, or names a scene that is
        // not in scenes. A request without a target passes MayGo and is looked up as scene 0.
        var scene = player.CanTravel && MayGo(player, target) ? scenes.GetValueOrDefault(target?.SceneId ?? 0) : null;
        // Sent for a refusal too, so the client learns how its request ended in either case.
        player.Notify(new WorldNtf.Types.NotifySwitchSceneEnd
        {
            Resp = new() { TransferParam = target, ErrCode = scene == null ? EErrorCode.ErrChangeMapErr : EErrorCode.ErrSuccess },
        });
        if (scene == null)
            return null;
        // PlaceIn falls back to the scene's Born if the named point is unknown or the position is
        // not finite. Beside then moves the player a little if somebody stands there.
        var place = scene.Beside(player, PlaceIn(scene, target!));
        if (scene == player.Scene)
            player.Teleport(place, target!.ChangeFlag);
        else
            player.Enter(scene, place);
        return null;
    }

    /// <summary>Way stones have to be known, and cutscenes lead only where they end.</summary>
    bool MayGo(Player player, TransferParam? target) => target?.TransferType switch
    {
        EUserTransferType.Pivot => player.Knows(TransferOf(target).Pivot),
        EUserTransferType.CutScene => EndOf(target) != null,
        _ => true,
    };

    /// <summary>
    /// Asked by MayGo and again by PlaceIn, so a cutscene that is let through also has a place to
    /// end at.
    /// </summary>
    static Place? EndOf(TransferParam target) => StoryTables.EndOf(target.PositionParam?.CutScenePointInfo?.CutSceneId ?? 0, target.SceneId);

    /// <summary>The place that a transfer names in one of several ways.</summary>
    Place PlaceIn(Scene scene, TransferParam target) => target.TransferType switch
    {
        EUserTransferType.ScenePosId => scene.PointAt(target.PositionParam?.ScenePosInfo?.ScenePosId ?? 0),
        EUserTransferType.Pivot => scene.PointAt(TransferOf(target).Point),
        EUserTransferType.CutScene => EndOf(target),
        _ => target.PositionParam?.ScenePointInfo?.Position is { } position && Place.Of(position) is { IsFinite: true } place ? place : null,
    } ?? scene.Born;

    (int Scene, int Point, int Pivot) TransferOf(TransferParam target) => transfers.GetValueOrDefault(target.PositionParam?.ScenePosInfo?.ScenePosId ?? 0);

    static Google.Protobuf.IMessage? NewMove(Link link, Zproto.World.Types.NewMove call)
    {
        // Moves that carry another version than the player's present one are dropped without an
        // answer.
        if (call.Info != null && call.Info.MoveVersion == link.Player!.MoveVersion)
            link.Player.Control(call.Info);
        return null;
    }

    static Google.Protobuf.IMessage? PlayAction(Link link, Zproto.World.Types.PlayAction call)
    {
        if (call.PlayActionParam != null)
            link.Player!.Act(call.PlayActionParam);
        return null;
    }

    static Google.Protobuf.IMessage? PlayEmote(Link link, Zproto.World.Types.PlayEmote call)
    {
        link.Player!.Look(call.EmoteId);
        return null;
    }

    Google.Protobuf.IMessage? ReqServerTime(Link link, Zproto.World.Types.ReqServerTime call)
    {
        // The client's own time goes back unchanged beside the server's, so that it can match the
        // answer to its request.
        link.Player!.Notify(new WorldNtf.Types.SyncServerTime
        {
            ClientMilliseconds = call.ClientMilliseconds,
            ServerMilliseconds = clock.GetUtcNow().ToUnixTimeMilliseconds(),
        });
        return null;
    }

    /// <summary>"give" adds an item of the kind that the parameter names and answers how many there are, where that is allowed; "fireworks" lights some.</summary>
    GmResult Command(Link link, Zproto.World.Types.GMCommand call)
    {
        // Comes before the check of Gives, so it also works where giving is not allowed. It
        // reports success even if fireworks were already lit within the same second.
        if (call.Cmd?.Command == "fireworks")
        {
            link.Player!.Scene.LightFireworks();
            return new() { Success = true };
        }
        if (!options.Gives || call.Cmd?.Command != "give" || !int.TryParse(call.Cmd.Parameter, out var kind))
            return new() { FailReason = $"No such command: {call.Cmd?.Command} {call.Cmd?.Parameter}" };
        var bag = link.Player!.Data.ItemPackage.Packages[1];
        // Items are keyed by kind, so a full bag still takes one more of a kind it holds: with 50
        // of 50 entries, a known kind passes and a new one is refused.
        if (!bag.Items.ContainsKey(kind) && bag.Items.Count >= bag.MaxCapacity)
            return new() { FailReason = "The bag is full." };
        link.Player.Give(kind, 1);
        // Read after Give, so the count includes the new item.
        return new() { Success = true, RetParams = { bag.Items[kind].Count.ToString() } };
    }
}
