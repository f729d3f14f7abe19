/*
 * Puts two players, mira and jon, and a local server into one process and checks what each hears
 * from the room, from recorded messages and after raw packets. The constructor starts the headless
 * engine and sets SDL's hints before Enter makes the two voices. Tests wait through Until, which
 * steps the engine, the server and both voices until its condition holds. The callbacks that Enter
 * attaches write "name code" lines into the shared list heard, and the conditions search that
 * list.
 */
extern alias server;

using System.Net.Sockets;
using nimbra_voice;
using SDL;
using server::VexorServer;
using VeltEngine;
using static nimbra_voice.NimbraVoiceCode;

namespace Publisher.Tests;

/// <summary>Players who talk to each other. Each microphone is a file with a tone.</summary>
public sealed class VoiceTests : IDisposable
{
    const string Room = "scene 8";

    readonly string folder = TestFolder.Make();
    readonly LocalServer server = new(new());
    readonly List<string> heard = [];
    readonly RoomVoice mira, jon;

    public VoiceTests()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var tone = new float[48000 * 20];
        for (var i = 0; i < tone.Length; i++)
            tone[i] = 0.5f * MathF.Sin(i * 0.06f);
        // The disk driver reads raw samples, so the floats go out as plain bytes without a header:
        // 960,000 floats make 3,840,000 bytes.
        File.WriteAllBytes(Path.Combine(folder, "spoken"), System.Runtime.InteropServices.MemoryMarshal.AsBytes(tone.AsSpan()).ToArray());
        // With the disk driver, files take the place of sound devices, so no hardware is needed.
        // The hints have to stand before a device is opened.
        SDL3.SDL_SetHint("SDL_AUDIO_DRIVER", "disk");
        SDL3.SDL_SetHint("SDL_AUDIO_DISK_INPUT_FILE", Path.Combine(folder, "spoken"));
        SDL3.SDL_SetHint("SDL_AUDIO_DISK_OUTPUT_FILE", Path.Combine(folder, "heard"));
        (mira, jon) = (Enter("mira"), Enter("jon"));
    }

    public void Dispose()
    {
        // The voices end first, while the server and the engine that they work with still exist.
        mira.Dispose();
        jon.Dispose();
        server.Dispose();
        EngineHost.Stop();
        // Hints hold for the whole process, so the driver is given back to whatever runs next in
        // it.
        SDL3.SDL_ResetHint("SDL_AUDIO_DRIVER");
    }

    /// <summary>
    /// A round goes from the engine (0.01 s) to the server and then to the voices, so what the
    /// server passes on can be polled in the same round. The last argument supplies all that was
    /// heard so far.
    /// </summary>
    void Until(Func<bool> condition) => Wait.Until(condition, () =>
    {
        EngineHost.Step(0.01f);
        server.Step();
        mira.Poll();
        jon.Poll();
    }, () => string.Join(", ", heard));

    /// <summary>
    /// The callbacks are attached before Init, so no early notice is missed. The player is in the
    /// scene before his ticket is used, because the server puts one offline who is not.
    /// </summary>
    RoomVoice Enter(string name)
    {
        var voice = new RoomVoice();
        voice.OnJoinRoomComplete += (code, _, _) => heard.Add($"{name} {code}");
        voice.OnRoomMemberInfo += (code, _, _, _) => heard.Add($"{name} {code}");
        voice.OnStatusUpdate += (code, _, _) => heard.Add($"{name} {code}");
        var player = server.PlayerOf(name);
        player.IsInScene = true;
        voice.SetAppInfo("", "", server.Voice.TicketOf(player));
        // Only the scheme changes: voice uses the same port number over UDP that the web service
        // has over TCP.
        voice.SetServerInfo(server.Web.Address.Replace("http", "udp"), "");
        voice.Init();
        return voice;
    }

    int NumberOf(string name) => (int)server.PlayerOf(name).Id;

    /// <summary>
    /// Joining alone is not enough: it returns when both have had a notice of a member in the room,
    /// so a test can speak at once and expect to be heard.
    /// </summary>
    void Meet()
    {
        foreach (var voice in new[] { mira, jon })
        {
            voice.JoinTeamRoom(Room, 60_000);
            voice.EnableRoomSpeaker(Room, true);
            voice.OpenSpeaker();
        }
        Until(() => heard.Contains($"mira {VX_ON_ROOM_MEMBER_INROOM}") && heard.Contains($"jon {VX_ON_ROOM_MEMBER_INROOM}"));
    }

    void Speak(RoomVoice who)
    {
        who.EnableRoomMicrophone(Room, true);
        who.OpenMic();
    }

    [Fact]
    public void One_speaks_and_the_other_hears_him_until_he_has_enough()
    {
        Meet();
        Speak(mira);
        Until(() => heard.Contains($"jon {VX_ON_ROOM_MEMBER_MICOPEN}") && jon.Heard > 0.1f);
        // The speaker does not get her own voice back: she counts as speaking while her Heard
        // stays 0.
        Assert.Equal((0f, 1), (mira.Heard, mira.IsSpeaking()));

        // A thirtieth of the tone is as good as silence, a twentieth is not.
        mira.SetMicVolume(5);
        Until(() => mira.IsSpeaking() == 0);
        // 150 is the full volume, of which 5 was a thirtieth: the tone's peak of 0.5 had fallen to
        // about 0.017.
        mira.SetMicVolume(150);

        // Jon alone shuts her out while her microphone stays open, so lifting the ban has to bring
        // the sound back without joining again.
        jon.ForbidMemberVoice(NumberOf("mira"), true, Room);
        Until(() => jon.Heard == 0);
        jon.ForbidMemberVoice(NumberOf("mira"), false, Room);
        Until(() => jon.Heard > 0.1f);
        mira.CloseMic();
        Until(() => heard.Contains($"jon {VX_ON_ROOM_MEMBER_MICCLOSE}") && jon.Heard == 0);
        mira.QuitRoom(Room, 5000);
        Until(() => heard.Contains($"jon {VX_ON_ROOM_MEMBER_OUTROOM}"));
    }

    [Fact]
    public void Without_loudspeakers_one_is_told_so_once()
    {
        var told = 0;
        // The delegate is kept in a variable because removing it from the event below needs the
        // same one.
        Action<LogKind, string, string> count = (_, message, _) => told += message.StartsWith("Nobody can be heard") ? 1 : 0;
        Application.LogReceivedThreaded += count;
        // The folder "none" does not exist, so the output file cannot be made. The hint still
        // counts here because the loudspeakers are opened only in Meet.
        SDL3.SDL_SetHint("SDL_AUDIO_DISK_OUTPUT_FILE", Path.Combine(folder, "none", "heard"));
        Meet();
        Speak(mira);
        // Heard rises although nothing can be played, so it does not depend on a working
        // loudspeaker.
        Until(() => jon.Heard > 0.1f);
        mira.CloseMic();
        Until(() => jon.Heard == 0);
        Application.LogReceivedThreaded -= count;
        Assert.Equal(1, told);
    }

    /// <summary>Microphones and loudspeakers take several packets at once, and each has its own moment for it.</summary>
    [Fact]
    public void A_voice_that_is_always_a_little_late_is_heard_all_the_same()
    {
        var (voice, samples, packet, sent) = (new SpeechStream(), new float[SpeechMixer.Frame], new byte[VoiceWriter.Longest], 0u);
        // One encoded frame serves for all packets; only the number in sent grows.
        var length = new Sonvex.OpusEncoder().Encode(samples, packet);
        // Four packets arrive and six frames are taken, so the stream must bridge two. The 20
        // rounds of two and two never make up for it: 44 arrive and 46 are taken in all.
        Pass(4, 6);
        for (var i = 0; i < 20; i++)
            Pass(2, 2);

        void Pass(int arriving, int taken)
        {
            while (arriving-- > 0)
                voice.Add(sent++, packet.AsSpan(0, length));
            while (taken-- > 0)
                Assert.True(voice.Read(samples), $"silent after {sent}");
        }
    }

    int Record(string path) => mira.RSTSStartRecording(default, [], 0, default, 0, path, "");

    /// <summary>There is no place for the folder, or the disk is full: when he has spoken for a while, or at the end.</summary>
    [Theory]
    [InlineData("spoken/1.voxlo", false)]
    [InlineData("/dev/full", true)]
    [InlineData("/dev/full", false)]
    public void A_message_that_cannot_be_written_is_refused_and_the_next_one_kept(string path, bool isLong)
    {
        // Where the system has no such device, the case ends without a check.
        if (path[0] == '/' && !File.Exists(path))
            return;
        // "spoken" is the tone's file, so no folder of that name can be made. Path.Combine returns
        // a rooted second path unchanged, so "/dev/full" stays as it is.
        Record(Path.Combine(folder, path));
        if (isLong)
        {
            // In the long case the microphone goes on and then off by itself once writing fails,
            // so the stop comes after the failure and must still report it.
            Until(() => mira.GetMicState() == 1);
            Until(() => mira.GetMicState() == 0);
        }
        Assert.Equal(1, mira.RSTSStopRecording());

        Record(path = Path.Combine(folder, "2.voxlo"));
        // More than 1000 bytes show that sound has reached the file before the recording is
        // stopped.
        Until(() => File.Exists(path) && new FileInfo(path).Length > 1000);
        Assert.Equal(0, mira.RSTSStopRecording());
    }

    [Fact]
    public void Who_waits_for_a_message_is_answered_when_the_engine_has_ended()
    {
        mira.Dispose();
        mira.Init();
        // The call may block until the steps bring its answer, so it runs on another thread while
        // Until goes on stepping.
        var answer = Task.Run(mira.RSTSStopRecording);
        Until(() => answer.IsCompleted);
        Assert.Equal(1, answer.Result);
    }

    [Fact]
    public void A_spoken_message_can_be_heard_elsewhere()
    {
        // The test does not make the folder "record", so recording has to.
        var path = Path.Combine(folder, "record", "1.voxlo");
        string? id = null, got = null, played = null;
        mira.OnUploadReccordFileComplete += (_, _, file) => id = file;
        // A failure becomes an empty text instead of null, so the waits below end either way.
        jon.OnDownloadRecordFileComplete += (code, file, _) => got = code == VX_ON_DOWNLOAD_RECORD_DONE ? file : "";
        jon.OnPlayRecordFilComplete += (_, file) => played = file;
        Assert.Equal(0, Record(path));
        Until(() => File.Exists(path) && new FileInfo(path).Length > 1000);
        mira.RSTSStopRecording();
        var seconds = new float[1];
        mira.GetFileParam(path, new int[1], seconds);
        Assert.True(seconds[0] > 0.1f);

        mira.UploadRecordedFile(path, 60_000);
        Until(() => id != null);
        jon.DownloadRecordedFile(id!, Path.Combine(folder, "copy"), 60_000);
        Until(() => got != null);
        Assert.Equal(File.ReadAllBytes(path), File.ReadAllBytes(got!));
        Assert.Equal(0, jon.PlayRecordedFile(got!));
        Until(() => jon.Heard > 0.1f);
        Until(() => played == got);

        got = null;
        // An id that climbs out of its folder must be answered too, and leave no file behind.
        jon.DownloadRecordedFile("../accounts", Path.Combine(folder, "none"), 60_000);
        Until(() => got != null);
        Assert.False(File.Exists(Path.Combine(folder, "none")));
    }

    /// <summary>
    /// The order of the writes is the order on the wire: kind, room, microphone, ticket. Only the
    /// written part of the buffer is returned.
    /// </summary>
    static byte[] Packet(VoicePacketKind kind, string ticket, bool hasMicrophone = true)
    {
        var writer = new VoiceWriter(new byte[VoiceWriter.Longest]);
        writer.Write(kind);
        writer.Write(VoiceRoom.IdOf(Room));
        writer.Write(hasMicrophone ? (byte)1 : (byte)0);
        writer.WriteText(ticket);
        return writer.Written.ToArray();
    }

    /// <summary>Each time that he opens or closes his microphone, all in the room are told.</summary>
    [Fact]
    public void Who_speaks_faster_than_the_server_listens_lets_others_have_their_turn_in_between()
    {
        const int members = 200, much = 1000;
        using var fool = new UdpClient("127.0.0.1", server.Web.Port);
        var ticket = "";
        for (var i = 0; i < members; i++)
        {
            var player = server.PlayerOf($"{i}");
            player.IsInScene = true;
            fool.Send(Packet(VoicePacketKind.Here, ticket = server.Voice.TicketOf(player)));
            // The socket is emptied after each newcomer, so that none of the 200 is lost in a full
            // buffer.
            Until(() => server.Voice.Socket!.Available == 0);
        }
        // From the second packet on, each reverses the microphone of the one before, and each
        // change is told to 200 members: about 200,000 messages. One step must therefore stop with
        // packets left, and later steps take the rest.
        for (var i = 0; i < much; i++)
            fool.Send(Packet(VoicePacketKind.Here, ticket, hasMicrophone: i % 2 == 0));
        server.Voice.Step();
        Assert.True(server.Voice.Socket!.Available > 0);
        Until(() => server.Voice.Socket!.Available == 0);
    }

    /// <summary>Who is not known here neither speaks nor hears, and nonsense ends nothing.</summary>
    [Fact]
    public void Strangers_stay_outside()
    {
        Meet();
        using var stranger = new UdpClient("127.0.0.1", server.Web.Port);
        var here = Packet(VoicePacketKind.Here, "guessed");
        // Speech without having joined, an empty packet, cut and altered ones, 2000 zeros, and
        // last a well-formed one with an unknown ticket.
        foreach (var packet in (byte[][])[Packet(VoicePacketKind.Speech, "hello"), [], [1], here[..7], [.. here[..6], 255, 1], new byte[2000], here])
            stranger.Send(packet);
        var answer = stranger.ReceiveAsync();
        Until(() => answer.IsCompleted);
        Assert.Equal((byte)VoicePacketKind.Refused, answer.Result.Buffer[0]);
        Assert.Equal(0, jon.Heard);
        Speak(mira);
        Until(() => jon.Heard > 0.1f);
    }

    [Fact]
    public void Who_leaves_the_world_is_told_that_he_is_offline()
    {
        Meet();
        // Only the flag changes; the server has to notice it in its steps and tell both sides.
        server.PlayerOf("jon").IsInScene = false;
        Until(() => heard.Contains($"jon {VX_ON_ROOM_OFFLINE}") && heard.Contains($"mira {VX_ON_ROOM_MEMBER_OUTROOM}"));
    }
}
