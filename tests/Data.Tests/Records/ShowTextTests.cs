/*
 * Checks that shows written as JSON text become the records they describe. Build turns the text
 * into serialized bytes and reads those back as a ZShowDataSourceTotal; tests that look at shared
 * parts must call FillShareData first, which links each record to its parts. The last test checks
 * that faulty text is refused with its file and line.
 */
using System.Text;
using System.Text.Json;
using MemoryPack;
using Orvex.ZGame;
using VeltContent.Sources;

namespace Data.Tests.Records;

/// <summary>Shows as people write them.</summary>
public class ShowTextTests
{
    /// <summary>
    /// The callback plays the check of references: it knows neither "effect/none" nor the number
    /// 99. Its FormatException must reach the caller as a JsonException that carries the position.
    /// </summary>
    static ZShowDataSourceTotal Build(string text) => MemoryPackSerializer.Deserialize<ZShowDataSourceTotal>(
        ShowText.Build([("x.show.json", Encoding.UTF8.GetBytes(text))], RecordSource.Settings, (member, value) =>
        {
            if (value is "effect/none" or 99L)
                throw new FormatException($"there is no {member} {value}");
        }))!;

    [Fact]
    public void Records_have_what_is_written_and_else_what_new_ones_have()
    {
        var read = Build("""{ "skill": 7, "effects": [{ "start": 0.2, "fxpath": "effect/slash", "scale": [2, 2, 2] }, { "fxpath": "effect/slash", "scale": [2, 2, 2] }] }""");
        read.FillShareData();
        var effects = read.SkillDict![7].effects!;
        Assert.Equal((0.2f, "effect/slash", 2f, true), (effects[0].BaseShare.start, effects[0].fxpath, effects[0].Share.scale.X, effects[0].BaseShare.MotionWithScale));
        // The effects differ only in their start, which lies in BaseShare, so the rest is stored
        // once for both.
        Assert.Same(effects[0].Share, effects[1].Share);
    }

    [Fact]
    public void States_can_share_a_show()
    {
        var read = Build("""{ "template": "human", "state": ["EAnimBase.EWalk", "EAnimBase.ERun"], "audios": [{ "eventName": "Step" }] }""");
        read.FillShareData();
        Assert.Equal(["Step", "Step"], read.BaseStateDict!["human"].Values.Select(show => show.audios![0].Share.eventName));
    }

    /// <summary>
    /// Lines count from 0, so 1 means the second line of the text.
    /// </summary>
    [Theory]
    [InlineData("""{ "skill": 99 }""", 0)]
    [InlineData("""{ "effects": [] }""", 0)]
    [InlineData("{ \"skill\": 7,\n \"efects\": [] }", 1)]
    [InlineData("{ \"skill\": 7,\n \"effects\": [\n{ \"fxpath\": \"effect/none\" }] }", 2)]
    [InlineData("{ \"skill\": 7,\n \"effects\": [\n{ \"fxpaht\": \"effect/slash\" }] }", 2)]
    [InlineData("{ \"skill\": 7,\n \"effects\": [\n{ \"scale\": [1, 2] }] }", 2)]
    [InlineData("{ \"skill\": 7,\n \"actions\": [{ \"timeParams\": [1, 2],\n \"speedParams\": [1] }] }", 2)]
    [InlineData("{ \"skill\": 7,\n \"cameraFov\": [{ \"viewFieldCurve\": [] }] }", 1)]
    [InlineData("{ \"skill\": 7,\n \"audios\": [{ \"isPostOnStop\": true, \"IsLoop\": true }] }", 1)]
    public void What_cannot_be_is_refused_with_file_and_line(string text, int line)
    {
        var error = Assert.Throws<JsonException>(() => Build(text));
        Assert.Equal(("x.show.json", (long?)line), (error.Path, error.LineNumber));
    }
}
