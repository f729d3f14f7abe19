using System.Security.Cryptography;
using VexorServer.Calls;
using VexorServer.Net;
using Zproto;
using Zservice;

namespace VexorServer.World;

partial class WorldChannel
{
    const int SceneId = 1001;
    const string SceneGuid = "local-1001";

    void Register()
    {
        On<Zproto.World.Types.ConnectWorld>("ConnectWorld", ConnectWorld, signedIn: false);
        On<Zproto.World.Types.LoadMapSuccess>("LoadMapSuccess", LoadMapSuccess);
        On<Zproto.World.Types.ReqServerTime>("ReqServerTime", ReqServerTime);
        On<Zproto.World.Types.GMCommand>("GMCommand", Command);

        void On<T>(string method, Func<Link, T, Google.Protobuf.IMessage?> handle, bool signedIn = true) where T : Google.Protobuf.IMessage =>
            services.On("World", method, handle, signedIn);
    }

    /// <summary>What a client needs to know to come here.</summary>
    public NotifyEnterWorldRequest Invite(Player player)
    {
        player.EnterToken = RandomNumberGenerator.GetHexString(32);
        return new()
        {
            AccountId = player.AccountId,
            Token = player.EnterToken,
            SceneIp = "127.0.0.1",
            ScenePort = Port,
            Transform = new() { SceneId = SceneId, SceneGuid = SceneGuid },
            SceneLineData = new() { LineId = 1, SceneGuid = SceneGuid },
        };
    }

    ConnectWorldResult ConnectWorld(Link link, Zproto.World.Types.ConnectWorld call)
    {
        var request = call.VRequest;
        if (request == null || request.Token.Length == 0 || players.Values.FirstOrDefault(p => p.EnterToken == request.Token) is not { } player)
            return new() { ErrCode = EErrorCode.ErrUserNotExist };

        link.Player = player;
        if (player.Session is { } held && held.Token == request.SessionToken && held.CanResumeAfter(request.AckServerSequence))
        {
            held.Attach(link, request.AckServerSequence);
            return new() { Result = WorldReconnectStatus.FastReconnect, AckClientSequence = held.LastUp, SessionToken = held.Token };
        }

        player.Session?.Link?.Close();
        player.Forget();
        player.Session = new(RandomNumberGenerator.GetHexString(32), options.Dictionary);
        player.Session.Attach(link, 0);
        player.ConnectGuid = Guid.NewGuid().ToString("N");
        player.ShowData();
        player.Notify("WorldNtf", "EnterGame");
        player.Notify(new WorldNtf.Types.EnterScene { EnterSceneInfo = EnterSceneInfo(player) });
        return new() { Result = WorldReconnectStatus.NewSession, SessionToken = player.Session.Token, ConnectGuid = player.ConnectGuid };
    }

    static EnterSceneInfo EnterSceneInfo(Player player) => new()
    {
        SceneGuid = SceneGuid,
        ConnectGuid = player.ConnectGuid,
        SceneAttrs = new(),
        PlayerEnt = new()
        {
            Uuid = player.EntityUuid,
            EntType = EEntityType.EntChar,
            Attrs = new AttrCollection()
                .With(EAttrType.AttrName, player.Data.CharBase.Name).With(EAttrType.AttrLevel, 1)
                .With(EAttrType.AttrPos, new Vector3()).With(EAttrType.AttrDir, 0f),
        },
    };

    ResultCode LoadMapSuccess(Link link, Zproto.World.Types.LoadMapSuccess call)
    {
        var player = link.Player!;
        player.Notify(new WorldNtf.Types.NotifyLoadSceneEnd { Resp = new() { SceneId = SceneId, SceneGuid = SceneGuid } });
        var near = new WorldNtf.Types.SyncNearEntities();
        near.Appear.AddRange(monsters.Select(m => m.Snapshot()));
        player.Notify(near);
        player.IsInScene = true;
        return new();
    }

    static Google.Protobuf.IMessage? ReqServerTime(Link link, Zproto.World.Types.ReqServerTime call)
    {
        link.Player!.Notify(new WorldNtf.Types.SyncServerTime
        {
            ClientMilliseconds = call.ClientMilliseconds,
            ServerMilliseconds = DateTimeOffset.UtcNow.ToUnixTimeMilliseconds(),
        });
        return null;
    }

    /// <summary>"give" adds an item of the kind that the parameter names and answers how many there are.</summary>
    static GmResult Command(Link link, Zproto.World.Types.GMCommand call)
    {
        if (call.Cmd?.Command != "give" || !int.TryParse(call.Cmd.Parameter, out var kind))
            return new() { FailReason = $"No such command: {call.Cmd?.Command} {call.Cmd?.Parameter}" };
        var items = link.Player!.Data.ItemPackage.Packages[1].Items;
        if (!items.TryGetValue(kind, out var item))
            items.Add(kind, item = new() { Uuid = kind, ConfigId = kind });
        item.Count++;
        return new() { Success = true, RetParams = { item.Count.ToString() } };
    }
}
