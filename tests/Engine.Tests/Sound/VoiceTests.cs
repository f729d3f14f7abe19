/*
 * Checks that the voice engine hands out its notices from Poll alone, and that the Opus decoder
 * recovers after a damaged packet.
 */
using nimbra_voice;
using Sonvex;

namespace VeltEngine.Tests;

public class VoiceTests
{
    [Fact]
    public void Notices_wait_for_the_poll_and_what_they_cause_for_the_next()
    {
        var voice = INimbraVoice.NimbraVoice.GetEngine();
        var heard = new List<string>();
        // Starts a new request from inside a notice. Its answer must not join the round being
        // told, so the first poll yields two entries and the room comes with the second.
        voice.OnApplyMessageKeyComplete += code =>
        {
            heard.Add($"key {(int)code}");
            voice.JoinTeamRoom("team", 5000);
        };
        voice.OnJoinRoomComplete += (code, room, member) => heard.Add($"{(int)code} {room} {member}");
        voice.OnEvent += (what, _) => heard.Add($"event {(int)what}");

        Assert.Equal(0, voice.ApplyMessageKey(5000));
        Assert.Equal(0, voice.OpenMic());
        Assert.Empty(heard);
        voice.Poll();
        Assert.Equal(["key 12289", "event 31"], heard);
        voice.Poll();
        Assert.Equal("8193 team 1", heard[^1]);
    }

    /// <summary>With the system's library, and where there is none.</summary>
    [Fact]
    public void A_damaged_packet_is_silent_and_those_after_it_are_heard()
    {
        var (spoken, packet) = (new float[MediaHeader.PacketSamples], new byte[MediaHeader.LongestPacket]);
        for (var i = 0; i < spoken.Length; i++)
            spoken[i] = 0.5f * MathF.Sin(i * 0.06f);
        // Cut to the length Encode returns; the samples are encoded by now, so spoken can serve as
        // output below.
        var whole = packet.AsSpan(0, new OpusEncoder().Encode(spoken, packet));
        foreach (var decoder in (OpusDecoder[])[new(1), new(1, isNative: false)])
        {
            decoder.Decode(whole, spoken);
            decoder.Decode([255, 0], spoken);
            // The buffer still held the tone of the decode before, so zeros show that the bad
            // packet overwrote it.
            Assert.Equal(0, spoken.Max());
            decoder.Decode(whole, spoken);
            Assert.True(spoken.Max() > 0.1f);
        }
    }
}
