/*
 * Encodes 500 frames of a synthetic tone once, then times a SpeechMixer that takes each packet for
 * eight speakers against eight bare decoders that decode the same packets.
 */
using nimbra_voice;
using Sonvex;

namespace Benchmarks;

static class PublisherVoice
{
    const int Speakers = 8, Frames = 500;

    /// <summary>Eight players who speak at once; beside it nothing but their decoders.</summary>
    [Measure("services/voice")]
    public static Result Hear()
    {
        var encoder = new OpusEncoder();
        var (samples, packet) = (new float[SpeechMixer.Frame], new byte[VoiceWriter.Longest]);
        var packets = new byte[Frames][];
        for (var i = 0; i < Frames; i++)
        {
            for (var k = 0; k < samples.Length; k++)
                samples[k] = 0.1f * MathF.Sin((i * samples.Length + k) * (0.02f + i % 50 * 0.001f));
            // The range copies the encoded bytes, so packet can be filled again for the next
            // frame.
            packets[i] = packet[..encoder.Encode(samples, packet)];
        }
        var mixer = new SpeechMixer();
        var decoders = Enumerable.Range(0, Speakers).Select(_ => new OpusDecoder(1)).ToArray();
        // Compare runs the action many times; spoken counts on through all runs, although the
        // packets start again at 0 in each.
        var (spoken, frames) = (0u, 0);
        var result = Result.Compare(() =>
        {
            for (var i = 0; i < Frames; i++, spoken++)
            {
                for (var speaker = 0; speaker < Speakers; speaker++)
                    mixer.Add(speaker, spoken, packets[i]);
                Array.Clear(samples);
                frames += mixer.Mix(samples) ? 1 : 0;
            }
        }, () =>
        {
            for (var i = 0; i < Frames; i++)
                foreach (var decoder in decoders)
                    decoder.Decode(packets[i], samples);
        }, Frames);
        // One run adds at most 500 to frames, so passing this takes sound from at least two runs.
        Assert.True(frames > Frames);
        return result;
    }
}
