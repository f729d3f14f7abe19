/*
 * Keeps one SpeechStream per member, fed by Add as packets arrive and emptied by Mix one frame at
 * a time.
 */
using Sonvex;

namespace nimbra_voice;

/// <summary>Lets one hear all who speak.</summary>
sealed class SpeechMixer
{
    public const int Frame = MediaHeader.PacketSamples;

    readonly Dictionary<int, SpeechStream> speakers = [];
    readonly float[] one = new float[Frame];

    public void Add(int member, uint number, ReadOnlySpan<byte> packet)
    {
        if (!speakers.TryGetValue(member, out var speaker))
            speakers.Add(member, speaker = new());
        speaker.Add(number, packet);
    }

    /// <summary>
    /// Forgets the decoder and the waiting packets too; the member's next packet begins a new
    /// stream.
    /// </summary>
    public void Remove(int member) => speakers.Remove(member);

    public void Clear() => speakers.Clear();

    /// <summary>Adds the next 20 ms of everybody.</summary>
    /// <returns>Whether somebody speaks.</returns>
    public bool Mix(Span<float> sum)
    {
        var isHeard = false;
        foreach (var speaker in speakers.Values)
            if (speaker.Read(one))
            {
                // Sums may pass 1 when several speak; Hear cuts them afterwards.
                for (var i = 0; i < sum.Length; i++)
                    sum[i] += one[i];
                isHeard = true;
            }
        return isHeard;
    }
}
