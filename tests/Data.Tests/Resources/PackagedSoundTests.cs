/*
 * Plays sounds through the whole chain, from the start object and its loose bank to banks and
 * streamed files inside packages. The sound engine is put in capture mode, so a test steps the
 * engine and looks at the samples instead of listening. The file layer is set up by hand in the
 * order the test shows: packages first, then the audio package, then the table of sounds. Dispose
 * undoes this process-wide state before the content is removed.
 */
using Sonvex;
using VeltEngine;
using VeltEngine.Files;
using ZResource;

namespace Data.Tests;

[Collection(nameof(TableFiles))]   // the file layer is one for the process
public sealed class PackagedSoundTests : IDisposable
{
    static readonly byte[] tone = PackedContent.FileOfProgram("content/audio/start.wav");

    /// <summary>
    /// Tone names its own streamed file, while Voice has only the external source Line, whose file
    /// must be given when the event is posted.
    /// </summary>
    readonly PackedContent content = new(
        ("audio/Init.sound.json", "{}"u8.ToArray()), ("audio/tone.wav", tone), ("audio/English/hello.wav", tone),
        ("audio/Town.sound.json", """
            { "sounds": { "tone": { "file": "tone.wav", "stream": true }, "voice": { "external": "Line" } },
              "events": { "Tone": [{ "play": "tone" }], "Voice": [{ "play": "voice" }] } }
            """u8.ToArray()));

    public PackagedSoundTests() => SoundEngine.IsCaptured = true;

    public void Dispose()
    {
        SoundEngine.IsCaptured = false;
        ZFileWrapper.UnInitWrapper();
        content.Dispose();
    }

    /// <summary>
    /// Gives the highest sample of the last capture, or 0 when nothing rises above silence.
    /// </summary>
    static float Loudest()
    {
        var loudest = 0f;
        foreach (var sample in SoundEngine.Capture)
            loudest = Math.Max(loudest, sample);
        return loudest;
    }

    [Fact]
    public void The_start_object_lets_sounds_come_from_the_packages()
    {
        // What is heard before any package is open lies beside them.
        var start = VeltObject.Instantiate(BuiltIn.Load<Scenode>("tmplets/InitAudio")!);
        Assert.Equal(Result.Success, BankManager.Load("PreHotUpdate"));
        SoundEngine.Post("Halcyra_Logo", null);
        EngineHost.Step(0.3f);
        Assert.InRange(Loudest(), 0.02f, 0.3f);
        SoundEngine.StopAll();

        ZFileWrapper.SetupPkg(PackedContent.Resources);
        ZFileWrapper.AddPkgSearchPath(PackedContent.Resources);
        ZFileWrapper.GeneratePkgMapping();
        Assert.True(ZFileWrapper.InitPkg());
        ZFileWrapper.PreRegisterAudio(PackedContent.Resources + "m1.pkg");
        var sounds = new MemoryStream();
        new PackageIndex { Data = PackedContent.Index.Sounds }.Write(sounds);
        sounds.Position = 30;   // header and an empty table of bundles
        ZFileWrapper.RecordAllAudioInfo(new BinaryReader(sounds));

        Assert.Equal(Result.Success, BankManager.Load("Town"));
        // Tone needs no external file. Voice is asked for as .wem although the content holds
        // hello.wav.
        foreach (var (ev, file) in new[] { ("Tone", ""), ("Voice", "English/hello.wem") })
        {
            // These 1.2 seconds let the sound before die away, so what is heard next comes from
            // the new event.
            for (var i = 0; i < 6; i++)
                EngineHost.Step(0.2f);
            Assert.Equal(0, Loudest());
            Assert.NotEqual(0u, SoundEngine.Post(ev, null, 0, null, null, [new() { Cookie = SoundEngine.GetId("Line"), File = file }]));
            // Streamed data arrives some frames after the post, so the engine is stepped until it
            // can be heard.
            LocalServer.StepUntil(() => Loudest() > 0.02f);
            SoundEngine.StopAll();
        }

        VeltObject.DestroyImmediate(start);
        // Without the start object a post is refused with id 0, even though Town was loaded.
        Assert.Equal(0u, SoundEngine.Post("Tone", null));
    }
}
