/*
 * Keeps the player in his rooms and learns who else is there, by datagrams to one server. Public
 * methods queue orders, and the worker then calls Receive and KeepRooms in each pass, so rooms,
 * mixer and line are used by that thread alone. KeepRooms announces the player in each room; the
 * server answers with a list of members, whose first arrival completes the join and whose later
 * ones put off the deadline. ReadMembers compares each list with the last one and tells the
 * differences. A room that is refused or passes its deadline goes through Fail.
 */
using System.Net.Sockets;
using VeltEngine;
using static nimbra_voice.NimbraVoiceCode;

namespace nimbra_voice;

// The server hears from the player all the time, and answers with all members: what is lost on the way comes again.
partial class RoomVoice
{
    /// <summary>
    /// In milliseconds: a joined room is given up after about 20 announcements without a list of
    /// members.
    /// </summary>
    const int Interval = 500, OfflineAfter = 10_000;
    const NimbraVoiceCode Late = (NimbraVoiceCode)8194;

    readonly List<VoiceRoom> rooms = [];
    /// <summary>
    /// Serves both receiving and sending. That works because nothing is sent while Take still reads
    /// from it.
    /// </summary>
    readonly byte[] datagram = new byte[VoiceWriter.Longest];
    readonly HashSet<int> there = [];
    Uri server = new("udp://127.0.0.1:8700");
    Socket? line;
    /// <summary>
    /// When the next announcement is due. 0 makes it due in the same pass of the worker.
    /// </summary>
    long hereAt;

    public int SetServerInfo(string url, string fallback)
    {
        // Port is -1 when the address names none and its scheme has no usual one, so such an
        // address is refused.
        if (!Uri.TryCreate(url.Length > 0 ? url : fallback, UriKind.Absolute, out var found) || found.Port <= 0)
            return Refused;
        server = found;
        return Order(() =>
        {
            // Receive connects to the new server when it finds no line. The rooms stay listed and
            // are announced there.
            line?.Dispose();
            line = null;
        });
    }

    public int JoinTeamRoom(string room, int timeout) => Order(() =>
    {
        // A room that is already listed keeps its state and its deadline.
        if (Find(room) == null)
            rooms.Add(new(room, Environment.TickCount64 + timeout));
        hereAt = 0;
    });

    public int QuitRoom(string room, int timeout) => Order(() =>
    {
        var found = Find(room);
        if (found != null)
        {
            Leave(found);
            Forget(found);
        }
        // Told even for a room that was not listed, with 0 as the player's number, so that a
        // caller who waits for it can go on.
        Tell(() => OnQuitRoomComplete?.Invoke(VX_ON_QUITROOM_SUCC, room, found?.Own ?? 0));
    });

    public int EnableRoomMicrophone(string room, bool on) => Order(() =>
    {
        Find(room)?.HasMicrophone = on;
        // The announcement carries the state of the microphone, so others learn of the change now
        // and not up to 500 ms later.
        hereAt = 0;
    });

    public int EnableRoomSpeaker(string room, bool on) => Order(() => Find(room)?.HasSpeaker = on);

    public int ForbidMemberVoice(int member, bool on, string room) => Order(() =>
    {
        if (Find(room) is not { } found)
            return;
        if (on)
            found.Muted.Add(member);
        else
            found.Muted.Remove(member);
        // Drops what already waits to be heard. After the ban is lifted, the next packet starts a
        // new stream.
        mixer.Remove(member);
    });

    VoiceRoom? Find(string room) => rooms.Find(found => found.Name == room);

    void Receive()
    {
        if (line == null)
            Connect();
        // Takes all that has arrived without waiting for more, since the same thread also serves
        // the microphone and loudspeakers.
        while (line!.Poll(0, SelectMode.SelectRead))
        {
            int length;
            try
            {
                length = line.Receive(datagram);
            }
            catch (SocketException)
            {
                // The server is not there, or the datagram is longer than any of its own.
                return;
            }
            Take(datagram.AsSpan(0, length));
        }
    }

    /// <summary>Only the server's datagrams arrive.</summary>
    void Connect()
    {
        line = new(SocketType.Dgram, ProtocolType.Udp);
        try
        {
            line.Connect(server.Host, server.Port);
        }
        catch (SocketException e)
        {
            EngineConsole.LogWarning($"{server} cannot be reached: {e.Message}");
        }
    }

    void Take(ReadOnlySpan<byte> received)
    {
        var reader = new VoiceReader(received);
        if (!reader.Read(out VoicePacketKind kind) || !reader.Read(out uint id))
            return;
        VoiceRoom? room = null;
        foreach (var one in rooms)
            if (one.Id == id)
                room = one;
        // Datagrams for a room that was just left may still be on their way.
        if (room == null)
            return;
        switch (kind)
        {
            case VoicePacketKind.Members:
                ReadMembers(room, ref reader);
                break;
            case VoicePacketKind.Refused:
                Fail(room);
                break;
            // The conditions also read: first the member, then the packet's number, and what is
            // left is the sound. Their order must match the one in which Speak writes.
            case VoicePacketKind.Speech when reader.Read(out int member) && reader.Read(out uint number) && isSpeakerOpen && room.HasSpeaker && !room.Muted.Contains(member):
                mixer.Add(member, number, reader.Rest);
                break;
        }
    }

    void ReadMembers(VoiceRoom room, ref VoiceReader reader)
    {
        // Each member takes 5 bytes, so a list of 3 needs 15. A shorter one is dropped before
        // anything changes, and the reads in the loop below cannot run out.
        if (!reader.Read(out int own) || !reader.Read(out ushort count) || reader.Rest.Length < count * (sizeof(int) + 1))
            return;
        (room.Own, room.LateAt) = (own, Environment.TickCount64 + OfflineAfter);
        if (!room.IsJoined)
        {
            room.IsJoined = true;
            Tell(() => OnJoinRoomComplete?.Invoke(VX_ON_JOINROOM_SUCC, room.Name, own));
        }
        there.Clear();
        for (; count > 0; count--)
        {
            reader.Read(out int member);
            reader.Read(out byte microphone);
            // Skipped only after both fields are read, or the next member would be read from the
            // wrong place.
            if (member == own)
                continue;
            there.Add(member);
            var isOpen = microphone != 0;
            if (!room.Members.TryGetValue(member, out var wasOpen))
                TellOf(room, member, VX_ON_ROOM_MEMBER_INROOM);
            // For a newcomer wasOpen is false: one with a closed microphone is told once, as
            // having come, and one with an open microphone twice, first the coming and then the
            // microphone.
            if (isOpen != wasOpen)
                TellOf(room, member, isOpen ? VX_ON_ROOM_MEMBER_MICOPEN : VX_ON_ROOM_MEMBER_MICCLOSE);
            room.Members[member] = isOpen;
        }
        foreach (var member in room.Members.Keys)
            if (!there.Contains(member))
            {
                // A Dictionary allows removal while its keys are being walked through; adding here
                // would break the loop.
                room.Members.Remove(member);
                mixer.Remove(member);
                TellOf(room, member, VX_ON_ROOM_MEMBER_OUTROOM);
            }
    }

    void TellOf(VoiceRoom room, int member, NimbraVoiceCode what) => Tell(() => OnRoomMemberInfo?.Invoke(what, room.Name, member, ""));

    void KeepRooms()
    {
        var now = Environment.TickCount64;
        // Backwards, because Fail takes the room out of the list.
        for (var i = rooms.Count - 1; i >= 0; i--)
            if (now > rooms[i].LateAt)
                Fail(rooms[i]);
        if (now < hereAt)
            return;
        hereAt = now + Interval;
        foreach (var room in rooms)
        {
            var writer = new VoiceWriter(datagram);
            writer.Write(VoicePacketKind.Here);
            writer.Write(room.Id);
            // A microphone that is open just for a recording counts as closed here.
            writer.Write(room.HasMicrophone && microphone != null && isMicrophoneOpen ? (byte)1 : (byte)0);
            writer.WriteText(openId);
            Send(writer.Written);
        }
    }

    /// <summary>
    /// Before the join, a refusal and a missed deadline both end as a failed join; after it, the
    /// room is told to be offline.
    /// </summary>
    void Fail(VoiceRoom room)
    {
        Forget(room);
        if (room.IsJoined)
            Tell(() => OnStatusUpdate?.Invoke(VX_ON_ROOM_OFFLINE, room.Name, room.Own));
        else
            Tell(() => OnJoinRoomComplete?.Invoke(Late, room.Name, 0));
    }

    void Leave(VoiceRoom room)
    {
        var writer = new VoiceWriter(datagram);
        writer.Write(VoicePacketKind.Gone);
        writer.Write(room.Id);
        Send(writer.Written);
    }

    /// <summary>
    /// Its members leave the mixer too, or the rest of their speech would still be heard.
    /// </summary>
    void Forget(VoiceRoom room)
    {
        rooms.Remove(room);
        foreach (var member in room.Members.Keys)
            mixer.Remove(member);
    }

    void Send(ReadOnlySpan<byte> bytes)
    {
        try
        {
            line?.Send(bytes);
        }
        catch (SocketException)
        {
            // The server is not there. It may come back.
        }
    }
}
