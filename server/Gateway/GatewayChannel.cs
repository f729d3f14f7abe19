/*
 * Answers the calls that clients make before and beside their connection to the world. The
 * constructor registers the handlers, and OnFrame passes calls and notifications to them. SignIn
 * has to come first, as it gives the link the player on whom EnterWorld relies; EnterWorld then
 * sends the invitation to the world server. Player and link point to each other until the link
 * closes or another one takes over the player.
 */
using VexorServer.Calls;
using VexorServer.Net;
using VexorServer.Publisher;
using VexorServer.Publisher.Accounts;
using VexorServer.World;
using Zlogin;
using Zproto;
using Zservice;

namespace VexorServer.Gateway;

/// <summary>Where clients sign in and learn of their world server.</summary>
sealed class GatewayChannel : IFrameReceiver
{
    const int LongestName = 64, MostNewOfOne = 60, MostNew = 1200;

    readonly MinuteLimit<Link> newcomers = new(MostNewOfOne, MostNew);
    readonly Services services = new();
    readonly WorldChannel world;
    readonly ServerOptions options;
    readonly AccountService accounts;

    public GatewayChannel(WorldChannel world, ServerOptions options, Shop shop, AccountService accounts)
    {
        (this.world, this.options, this.accounts) = (world, options, accounts);
        // Has to be open to links without a player, since this call is what gives them one.
        services.On<SignInRequest>("WorldLogin", "SignIn", SignIn, signedIn: false);
        services.On<EnterWorldRequest>("WorldLogin", "EnterWorld", EnterWorld);
        services.On<GrpcCharactor.Types.GetClientOptions>("GrpcCharactor", "GetClientOptions", GetClientOptions);
        services.On<Zproto.PathFinding.Types.GetPath>("PathFinding", "GetPath", new Paths.PathFinding(world, options.Clock).GetPath);
        services.On<GrpcCharactor.Types.GetGitVersion>("GrpcCharactor", "GetGitVersion", (_, _) => new GetGitVersionReply { GitVersion = "local" });
        shop.Register(services);
    }

    public bool OnFrame(Link link, Frame frame)
    {
        switch (frame.Type)
        {
            case FrameType.Echo:
                link.Send(Frame.Echo());
                break;
            case FrameType.Call or FrameType.Notify:
                // Null means that there is nothing to send back.
                if (services.Answer(link, frame) is { } answer)
                    link.Send(answer);
                break;
        }
        return false;
    }

    public void OnClosed(Link link)
    {
        // If the player has signed in over another link meanwhile, Gateway points to that one and
        // has to stay.
        if (link.Player is { } player && player.Gateway == link)
            player.Gateway = null;
    }

    SignInReply SignIn(Link link, SignInRequest request)
    {
        if (!IsName(request.Account) || !IsName(request.CharName) || !accounts.MayPlay(request.Account, request.Token))
            return new() { IsRefused = true };
        // Asked before PlayerOf, and only unknown names count against the limit, so players who
        // return still get in when it is used up.
        var isNew = !world.Knows(request.Account, request.CharName);
        if (isNew && !newcomers.Allows(link))
        {
            link.Close();
            return new();
        }
        var player = link.Player = world.PlayerOf(request.Account, request.CharName);
        player.Gateway = link;
        // Known players keep their look unless they have chosen one anew. An outfit of 0 or less
        // becomes 1.
        if (isNew || request.IsLookChosen)
            player.Dress(request.Gender, Math.Max(request.Outfit, 1));
        return new() { AccountId = player.AccountId, CharId = player.Data.CharId, CharName = player.Name, Gender = player.Data.CharBase.Gender, Outfit = player.Outfit };
    }

    /// <summary>Everybody near is told of it.</summary>
    static bool IsName(string name) => name.Length <= LongestName && !name.Any(char.IsControl);

    ResultCode EnterWorld(Link link, EnterWorldRequest request)
    {
        link.Player!.Gateway = link;
        // Sent from within the handler, so the invitation reaches the client before the result of
        // the call.
        link.Send(Methods.Write(new WorldLoginNtf.Types.NotifyEnterWorld { VRequest = world.Invite(link.Player!) }));
        link.Player.Scene.House?.TellAnew(link);
        return new();
    }

    GetClientOptionsReply GetClientOptions(Link link, GrpcCharactor.Types.GetClientOptions request)
    {
        var reply = new GetClientOptionsReply();
        if (request.VRequest?.Keys.Contains("WorldConnectionType") == true)
            reply.Options.Add("WorldConnectionType", options.WorldTransport);
        return reply;
    }
}
