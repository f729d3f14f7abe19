/*
 * Relays speech between players in numbered rooms over UDP. A player gets a ticket by the Enter
 * call, shows it in a Here datagram to join a room, and is known by his address from then on. Step
 * has to be called again and again: it reads waiting datagrams, which Take sorts by kind, and
 * drops members who have gone silent. Each outgoing message is built in the shared answer buffer
 * and sent before the next one is begun.
 */
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using nimbra_voice;
using VexorServer.Calls;
using VexorServer.Keeping;
using VexorServer.Net;
using VexorServer.Publisher;
using VexorServer.World;
using Zvoice;

namespace VexorServer.Voice;

/// <summary>
/// Passes on what players say to all who are in the same room, and keeps the messages that they speak for each other. It takes
/// datagrams at the port of the publisher's pages, from players of the world alone.
/// </summary>
sealed class VoiceService : IDisposable
{
    const int SilentMs = 10_000, MostMembers = 200;

    /// <summary>For so long it listens in one step. Then it is the others' turn.</summary>
    const int TurnMs = 20;

    readonly byte[] datagram = new byte[VoiceWriter.Longest], answer = new byte[VoiceWriter.Longest];
    readonly Dictionary<string, Player> players = [];
    readonly Dictionary<uint, List<VoiceMember>> rooms = [];
    readonly Socket? socket;
    long checkedAt;

    public VoiceService(WebService web, KeptFiles kept)
    {
        // Nobody needs the object itself: its handlers stay registered with the web service. The
        // lookup runs at each request, so it sees tickets given out later.
        _ = new VoiceRecords(web, kept, ticket => players.GetValueOrDefault(ticket)?.Id);
        if (web.Port == 0)
            return;
        socket = new(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        try
        {
            socket.Bind(new IPEndPoint(IPAddress.Loopback, web.Port));
        }
        catch (SocketException e)
        {
            Console.Error.WriteLine($"Nobody can talk by way of port {web.Port}: {e.Message}");
            socket.Dispose();
            socket = null;
        }
    }

    /// <summary>
    /// Null when the web port is 0 or could not be bound; Step then receives nothing, but tickets
    /// and records still work.
    /// </summary>
    public Socket? Socket => socket;

    public void Register(Services services) => services.On<EnterVoiceRequest>("Voice", "Enter", (link, _) => new EnterVoiceReply { Ticket = TicketOf(link.Player!) });

    /// <summary>Only the last one is good.</summary>
    public string TicketOf(Player player)
    {
        // An older ticket can no longer enter a room or send records. Whoever is already in a room
        // stays, since he is found there by his address.
        foreach (var (old, _) in players.Where(known => known.Value == player).ToArray())
            players.Remove(old);
        var ticket = RandomNumberGenerator.GetHexString(32, lowercase: true);
        players.Add(ticket, player);
        return ticket;
    }

    public void Step()
    {
        // Poll with 0 does not wait, so ReceiveFrom is called only when something is there, and a
        // quiet socket ends the turn at once.
        for (var end = Environment.TickCount64 + TurnMs; Environment.TickCount64 < end && socket?.Poll(0, SelectMode.SelectRead) == true;)
        {
            EndPoint from = new IPEndPoint(IPAddress.Any, 0);
            int length;
            try
            {
                length = socket.ReceiveFrom(datagram, ref from);
            }
            catch (SocketException)
            {
                // Somebody has gone, or sends more than anybody says.
                continue;
            }
            Take(datagram.AsSpan(0, length), (IPEndPoint)from);
        }
        // Members are checked about once a second, so a silent one goes after 10 to 11 seconds if
        // Step is called often.
        if (Environment.TickCount64 - checkedAt < SilentMs / 10)
            return;
        checkedAt = Environment.TickCount64;
        foreach (var (room, members) in rooms)
        {
            // HeardAt is renewed by Here datagrams alone, not by speech, so clients have to repeat
            // Here even while they talk.
            if (members.RemoveAll(member => checkedAt - member.HeardAt > SilentMs || !member.Player.IsInScene) > 0)
                Announce(room, members);
            // Removing an entry from a Dictionary does not break the running enumeration in
            // current .NET.
            if (members.Count == 0)
                rooms.Remove(room);
        }
    }

    public void Dispose() => socket?.Dispose();

    void Take(ReadOnlySpan<byte> received, IPEndPoint from)
    {
        var reader = new VoiceReader(received);
        if (!reader.Read(out VoicePacketKind kind) || !reader.Read(out uint room))
            return;
        // A case applies only if its fields can be read and, for Gone and Speech, if the address
        // belongs to a member; anything else is dropped without an answer.
        switch (kind)
        {
            case VoicePacketKind.Here when reader.Read(out byte microphone) && reader.ReadText(out var ticket):
                Enter(room, from, microphone != 0, ticket);
                break;
            case VoicePacketKind.Gone when Find(room, from) is { } gone:
                // The room may be empty now; its entry stays until the next check in Step.
                rooms[room].Remove(gone);
                Announce(room, rooms[room]);
                break;
            // He names himself, but only his address counts.
            case VoicePacketKind.Speech when Find(room, from) is { HasMicrophone: true } speaker && reader.Read(out int _) && reader.Read(out uint number):
                PassOn(room, speaker, number, reader.Rest);
                break;
        }
    }

    void Enter(uint room, IPEndPoint from, bool hasMicrophone, string ticket)
    {
        if (!players.TryGetValue(ticket, out var player) || !player.IsInScene)
        {
            var writer = new VoiceWriter(answer);
            writer.Write(VoicePacketKind.Refused);
            writer.Write(room);
            Send(writer.Written, from);
            return;
        }
        if (!rooms.TryGetValue(room, out var members))
            rooms.Add(room, members = []);
        // Looked up by player, not by address, so somebody who comes back from another port keeps
        // his entry and gets the new address below.
        var member = members.Find(known => known.Player == player);
        var isNews = member == null || member.HasMicrophone != hasMicrophone;
        if (member == null)
        {
            // A full room gives no answer to a newcomer, while members can still renew themselves.
            if (members.Count == MostMembers)
                return;
            members.Add(member = new(player));
        }
        (member.Address, member.HasMicrophone, member.HeardAt) = (from, hasMicrophone, Environment.TickCount64);
        // In a room of three, a change of microphone sends three lists, but a mere renewal sends
        // one, to the member himself.
        if (isNews)
            Announce(room, members);
        else
            Tell(room, members, member);
    }

    VoiceMember? Find(uint room, IPEndPoint from) => rooms.GetValueOrDefault(room)?.Find(member => member.Address.Equals(from));

    /// <summary>
    /// The id comes from the member that was found, not from the datagram. The speech itself is
    /// passed on unread, to everybody in the room but the speaker.
    /// </summary>
    void PassOn(uint room, VoiceMember speaker, uint number, ReadOnlySpan<byte> speech)
    {
        var writer = new VoiceWriter(answer);
        writer.Write(VoicePacketKind.Speech);
        writer.Write(room);
        writer.Write((int)speaker.Player.Id);
        writer.Write(number);
        writer.Write(speech);
        foreach (var listener in rooms[room])
            if (listener != speaker)
                Send(writer.Written, listener.Address);
    }

    void Announce(uint room, List<VoiceMember> members)
    {
        foreach (var member in members)
            Tell(room, members, member);
    }

    /// <summary>
    /// Each one gets a datagram of his own because it begins with his id; the list after it
    /// includes him too.
    /// </summary>
    void Tell(uint room, List<VoiceMember> members, VoiceMember to)
    {
        var writer = new VoiceWriter(answer);
        writer.Write(VoicePacketKind.Members);
        writer.Write(room);
        writer.Write((int)to.Player.Id);
        writer.Write((ushort)members.Count);
        foreach (var member in members)
        {
            writer.Write((int)member.Player.Id);
            writer.Write(member.HasMicrophone ? (byte)1 : (byte)0);
        }
        Send(writer.Written, to.Address);
    }

    /// <summary>
    /// The socket is there whenever this runs: members and refusals come only from datagrams it has
    /// received.
    /// </summary>
    void Send(ReadOnlySpan<byte> bytes, IPEndPoint to) => Listener.Send(socket!, bytes, to);
}
