/*
 * Lets the game's own voice client and a second one, jon, talk through the local server without
 * sound hardware. The test drives jon by direct calls, while the game's player is driven by clicks
 * in the chat window. SDL's disk driver reads the microphone from a file and writes the speaker to
 * another, and the Heard level of each voice shows whether sound arrives. Waits go through the
 * world's frames, which also poll jon. Static hooks and addresses are replaced for the test and
 * put back in Dispose.
 */
extern alias server;

using System.Diagnostics;
using System.Runtime.InteropServices;
using COM.Corvane.SDK;
using Engine.Tests;
using nimbra_voice;
using Orvex.ZUi;
using SDL;
using VeltEngine;
using static Client.Tests.Views;
using static nimbra_voice.NimbraVoiceCode;

namespace Client.Tests.Accounts;

/// <summary>Two players in the chat. What their microphones hear is a tone from a file.</summary>
[Collection(nameof(RunningGame))]
public sealed class VoiceChatTests : IDisposable
{
    const string Speakers = "chat/speakers", Lines = "chat/panel/lines";

    readonly LocalWorld world = new();
    readonly string server = PublisherServer.Address;
    readonly List<NimbraVoiceCode> told = [];
    readonly RoomVoice jon = new();
    readonly Func<INimbraVoice> make = INimbraVoice.NimbraVoice.Make;

    public VoiceChatTests()
    {
        var folder = TestFolder.Make();
        // Raw floats without a header: 960,000 samples of a sine with a peak of 0.5, one full wave
        // taking about 105 samples (2π / 0.06).
        var tone = new float[48000 * 20];
        for (var i = 0; i < tone.Length; i++)
            tone[i] = 0.5f * MathF.Sin(i * 0.06f);
        File.WriteAllBytes(Path.Combine(folder, "spoken"), MemoryMarshal.AsBytes(tone.AsSpan()));
        // SDL chooses its driver when audio starts, so the hints have to be set before a
        // microphone or speaker is opened.
        SDL3.SDL_SetHint("SDL_AUDIO_DRIVER", "disk");
        SDL3.SDL_SetHint("SDL_AUDIO_DISK_INPUT_FILE", Path.Combine(folder, "spoken"));
        SDL3.SDL_SetHint("SDL_AUDIO_DISK_OUTPUT_FILE", Path.Combine(folder, "heard"));
        PublisherServer.Address = world.Server.Web.Address;
        // The game gets a RoomVoice as well, which is what makes the cast in Own valid and its
        // Heard level readable.
        INimbraVoice.NimbraVoice.Make = static () => new RoomVoice();
        jon.OnRoomMemberInfo += (code, _, _, _) => told.Add(code);
        world.OnFrame = () => jon.Poll();
    }

    public void Dispose()
    {
        // Own is fetched and disposed before the former Make returns, since Own casts whatever
        // GetEngine yields to RoomVoice.
        world.Dispose();
        jon.Dispose();
        Own.Dispose();
        INimbraVoice.NimbraVoice.Make = make;
        PublisherServer.Address = server;
        SDL3.SDL_ResetHint("SDL_AUDIO_DRIVER");
    }

    static RoomVoice Own => (RoomVoice)INimbraVoice.NimbraVoice.GetEngine();

    static Transform Speaker => Find<ZLoopListView>(Speakers).GetShownItemByItemIndex(0)!.Transform;

    static ZLoopListView List => Find<ZLoopListView>(Lines);

    /// <summary>
    /// Empty while the last line isn't shown or has no text, so a wait on it goes on instead of
    /// failing.
    /// </summary>
    static string LastLine => List.GetShownItemByItemIndex(List.ItemTotalCount - 1)?.Scenode.GetComponentInChildren<ZSdftText>()?.text ?? "";

    [Fact]
    public void They_speak_mute_each_other_and_leave_messages()
    {
        var player = world.SignIn("mira");
        world.StepUntil(() => player.IsInScene && !Orvex.SceneSwitchController.Instance.IsRunning);
        // Has to equal the room which the game's voice uses for this scene, or the two wouldn't
        // hear each other.
        var room = $"scene {Orvex.SceneMgr.Instance.SceneId}";
        var other = world.Server.PlayerOf("jon");
        // No game client plays jon, so the test itself puts him into the scene.
        other.IsInScene = true;
        jon.SetAppInfo("", "", world.Server.Voice.TicketOf(other));
        jon.SetServerInfo(world.Server.Web.Address.Replace("http", "udp"), "");
        jon.Init();
        jon.JoinTeamRoom(room, 60_000);
        jon.EnableRoomSpeaker(room, true);
        jon.OpenSpeaker();
        world.StepUntil(() => told.Contains(VX_ON_ROOM_MEMBER_INROOM));
        jon.EnableRoomMicrophone(room, true);
        jon.OpenMic();
        world.StepUntil(() => Own.Heard > 0.1f);
        Orvex.CallLuaBridge.OpenUI("chat");
        world.StepUntil(() => Exists("chat/panel/voice") && Find<ZLoopListView>(Speakers).GetShownItemByItemIndex(0) != null);
        UiDriver.Click(Speaker.Find("mute")!.GetComponent<ZButton>()!);
        // Jon's microphone is still open here, so the silence comes from the mute button.
        world.StepUntil(() => Own.Heard == 0);
        UiDriver.Click(Speaker.Find("report")!.GetComponent<ZButton>()!);
        world.StepUntil(() => LastLine == "Thank you. Your report has arrived.");
        jon.CloseMic();
        world.StepUntil(() => Find<ZLoopListView>(Speakers).ItemTotalCount == 0);

        var microphone = Find<ZButton>("chat/panel/voice");
        UiDriver.Click(microphone);
        // Codes in told are never removed, so Contains means "at some time"; the level that jon
        // hears shows what holds now.
        world.StepUntil(() => told.Contains(VX_ON_ROOM_MEMBER_MICOPEN) && jon.Heard > 0.1f);
        UiDriver.Click(microphone);
        world.StepUntil(() => told.Contains(VX_ON_ROOM_MEMBER_MICCLOSE) && jon.Heard == 0);

        // A click switched the microphone, but holding the same button records a message, which
        // appears as a line after the release. The three seconds are measured by the wall clock,
        // not in frames.
        UiDriver.MoveTo(UiDriver.MiddleOf(microphone));
        UiDriver.Press();
        // Sound has a time of its own.
        var begin = Stopwatch.GetTimestamp();
        world.StepUntil(() => Stopwatch.GetElapsedTime(begin).TotalSeconds > 3);
        UiDriver.Release();
        world.StepUntil(() => LastLine == "Spoken message. Click to hear it.");
        UiDriver.Click(List.GetShownItemByItemIndex(List.ItemTotalCount - 1)!.Scenode.GetComponentInChildren<ZButton>()!);
        // Jon's microphone is closed by now, so this sound is the message. Waiting for silence
        // afterwards shows that it also ends.
        world.StepUntil(() => Own.Heard > 0.1f);
        world.StepUntil(() => Own.Heard == 0);
    }
}
