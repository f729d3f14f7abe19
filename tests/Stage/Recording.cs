/*
 * Takes the sound engine's newest samples after each frame of the world and measures them. Listen
 * filters each channel on its own and sums up tenths of a second, from which Loudness is worked
 * out when asked. Dispose ends the listening and the capture.
 */
using Sonvex;
using VeltEngine;

namespace Stages;

/// <summary>Hears all that the loudspeakers would get, and measures it as broadcasters do.</summary>
sealed class Recording : IDisposable
{
    const int Rate = 48000, Hop = Rate / 10, HopsOfBlock = 4;
    const double Offset = -0.691, Faintest = -70, Quiet = -10;

    readonly LocalWorld world;
    readonly Weight[] ears = [new(), new()];

    /// <summary>Strength of each tenth of a second.</summary>
    readonly List<double> strengths = [];
    double sum;
    int count;

    public Recording(LocalWorld world)
    {
        this.world = world;
        world.OnFrame += Listen;
        SoundEngine.IsCaptured = true;
    }

    public float Peak { get; private set; }

    /// <summary>In LUFS; what is much quieter than the rest doesn't count.</summary>
    public double Loudness
    {
        get
        {
            // Blocks overlap by three tenths: 10 strengths give 7 blocks. If none is above -70,
            // Average throws.
            var blocks = Enumerable.Range(0, Math.Max(strengths.Count - HopsOfBlock + 1, 0)).Select(i => strengths.GetRange(i, HopsOfBlock).Average()).Where(block => ToLoudness(block) > Faintest).ToArray();
            var gate = ToLoudness(blocks.Average()) + Quiet;
            return ToLoudness(blocks.Where(block => ToLoudness(block) > gate).Average());
        }
    }

    public void Dispose()
    {
        world.OnFrame -= Listen;
        SoundEngine.IsCaptured = false;
    }

    /// <summary>
    /// The tiny addend keeps silence finite, at about -120.7.
    /// </summary>
    static double ToLoudness(double strength) => Offset + 10 * Math.Log10(strength + 1e-12);

    void Listen()
    {
        // Two channels alternate, so a frame of 0.01 s takes the last 960 values.
        var fresh = SoundEngine.Capture[^((int)Math.Round(Time.UnscaledDeltaTime * Rate) * 2)..];
        for (var i = 0; i < fresh.Length; i++)
        {
            Peak = Math.Max(Peak, Math.Abs(fresh[i]));
            var heard = ears[i & 1].Next(fresh[i]);
            sum += heard * heard;
            // Counts pairs, not values; an unfinished tenth goes on in the next frame.
            if ((i & 1) == 0 || ++count < Hop)
                continue;
            strengths.Add(sum / Hop);
            (sum, count) = (0, 0);
        }
    }

    /// <summary>High notes count more, the lowest not at all.</summary>
    sealed class Weight
    {
        /// <summary>
        /// The last two values of each stage outlive a frame, so each channel needs its own
        /// instance.
        /// </summary>
        double in1, in2, mid1, mid2, out1, out2;

        public double Next(double sample)
        {
            var mid = 1.53512485958697 * sample - 2.69169618940638 * in1 + 1.19839281085285 * in2 + 1.69065929318241 * mid1 - 0.73248077421585 * mid2;
            var heard = mid - 2 * mid1 + mid2 + 1.99004745483398 * out1 - 0.99007225036621 * out2;
            (in2, in1, mid2, mid1, out2, out1) = (in1, sample, mid1, mid, out1, heard);
            return heard;
        }
    }
}
