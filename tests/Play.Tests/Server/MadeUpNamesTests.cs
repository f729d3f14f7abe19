/*
 * Checks how many new names one connection may bring to the gateway, and that the limit hits
 * neither known players nor other connections. The constructor lets a first server create maya in
 * a folder and then starts the tested one on the same folder, so she counts as known. Clients are
 * kept in a list and closed before the server.
 */
extern alias server;

using System.Net;
using System.Net.Sockets;
using Google.Protobuf;
using server::VexorServer;
using server::VexorServer.Net;
using server::Zlogin;

namespace Play.Tests.Server;

public sealed class MadeUpNamesTests : IDisposable
{
    const ulong WorldLogin = 78136600;
    const uint SignInMethod = 1;

    readonly string folder = TestFolder.Make();
    readonly LocalServer server;
    readonly List<Socket> clients = [];

    public MadeUpNamesTests()
    {
        // The first server has to be disposed before the second one opens the folder.
        using (var before = new LocalServer(new() { Kept = new(folder) }))
            before.PlayerOf("maya");
        server = new(new() { Kept = new(folder) });
    }

    public void Dispose()
    {
        clients.ForEach(client => client.Dispose());
        server.Dispose();
    }

    [Fact]
    public void Who_signs_in_under_ever_new_names_is_cut_off_and_keeps_nobody_else_out()
    {
        var fool = Connect();
        for (var i = 0; i < 60; i++)
            SignIn(fool, $"fool{i}");
        SignIn(fool, "maya");   // was here before
        SignIn(fool, "one more");
        SignIn(Connect(), "noah");
        var names = server.Players.Select(player => player.Name).ToArray();
        // 60 made-up names, maya and noah make 62; "one more" is missing because the fool had used
        // up his share.
        Assert.Equal(62, names.Length);
        Assert.Equal(["maya", "noah"], names[60..]);
    }

    Socket Connect()
    {
        var client = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        clients.Add(client);
        client.Connect(IPAddress.Loopback, server.GatewayPort);
        return client;
    }

    void SignIn(Socket client, string name)
    {
        client.Send(Frame.Notify(WorldLogin, SignInMethod, new SignInRequest { Account = name }.ToByteArray()));
        // The server works only when stepped, and the short sleeps give the loopback connection
        // time to deliver.
        for (var steps = 0; steps < 5; steps++)
        {
            server.Step();
            Thread.Sleep(1);
        }
    }
}
