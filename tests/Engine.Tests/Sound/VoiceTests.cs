using nimbra_voice;

namespace VeltEngine.Tests;

public class VoiceTests
{
    [Fact]
    public void Notices_wait_for_the_poll_and_what_they_cause_for_the_next()
    {
        var voice = INimbraVoice.NimbraVoice.GetEngine();
        var heard = new List<string>();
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
}
