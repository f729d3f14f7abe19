/*
 * Carries sound from the microphone to the rooms and from the rooms to the loudspeakers, in frames
 * of 20 ms. In each pass the worker calls Speak, which encodes, records and sends, and then Hear,
 * which mixes members and a played message. Opening and closing are orders for that thread, while
 * volumes and loudness cross between threads in volatile fields.
 */
using static nimbra_voice.NimbraVoiceEvent;

namespace nimbra_voice;

partial class RoomVoice
{
    /// <summary>
    /// Three frames, so about 60 ms wait in the device: enough to bridge the worker's pauses.
    /// </summary>
    const int MostQueued = 3 * SpeechMixer.Frame, StillSpeakingMs = 300;
    const float Loud = 0.02f, WholeSpeaker = 100, WholeMicrophone = 150;

    readonly SpeechMixer mixer = new();
    readonly Sonvex.OpusEncoder encoder = new();
    /// <summary>
    /// Shared by Speak and Hear, which run one after the other on the worker.
    /// </summary>
    readonly float[] frame = new float[SpeechMixer.Frame];
    /// <summary>
    /// A packet fills at most half a datagram, which leaves the rest for what Speak writes before
    /// it.
    /// </summary>
    readonly byte[] packet = new byte[VoiceWriter.Longest / 2], speech = new byte[VoiceWriter.Longest];
    SpeechDevice? microphone, speaker;
    /// <summary>
    /// isSpeakerMissed keeps Hear from trying to open missing loudspeakers at every frame.
    /// CloseDevices resets it when the worker has nothing left to do.
    /// </summary>
    bool isMicrophoneOpen, isSpeakerOpen, isSpeakerMissed;
    uint spoken;
    volatile float microphoneVolume = 1, speakerVolume = 1, heard;
    /// <summary>
    /// Starts 300 ms before zero, so that IsSpeaking is 0 even when the clock has just started. A
    /// long cannot be volatile, hence Interlocked.
    /// </summary>
    long loudAt = -StillSpeakingMs;

    /// <summary>How loud the last thing was that others said; 0 when nobody did.</summary>
    internal float Heard => heard;

    public int OpenMic() => Order(() =>
    {
        // Set before opening, because OpenMicrophone takes it back when there is no device.
        isMicrophoneOpen = true;
        OpenMicrophone();
        hereAt = 0;
    });

    public int CloseMic() => Order(() =>
    {
        // The device itself is closed by Speak, and only when no recording needs it.
        isMicrophoneOpen = false;
        hereAt = 0;
    });

    public int OpenSpeaker() => Order(() => isSpeakerOpen = true);

    public int CloseSpeaker() => Order(() =>
    {
        isSpeakerOpen = false;
        mixer.Clear();
    });

    public int GetMicState() => microphone != null ? 1 : 0;
    public int TestMic() => microphone != null || SpeechDevice.HasMicrophone ? Done : Refused;
    public int IsSpeaking() => isMicrophoneOpen && Environment.TickCount64 - Interlocked.Read(ref loudAt) < StillSpeakingMs ? 1 : 0;

    public int SetSpeakerVolume(int level)
    {
        // 100 leaves the sound as it is, 50 halves it, 200 doubles it, and less than 0 counts as
        // 0.
        speakerVolume = Math.Max(level, 0) / WholeSpeaker;
        return Done;
    }

    public int SetMicVolume(int level)
    {
        microphoneVolume = Math.Max(level, 0) / WholeMicrophone;
        return Done;
    }

    void OpenMicrophone()
    {
        microphone ??= SpeechDevice.Open(true);
        var isOpen = microphone != null;
        isMicrophoneOpen &= isOpen;
        Tell(() =>
        {
            OnMicState?.Invoke(isOpen ? 1 : 0);
            OnEvent?.Invoke(isOpen ? EVENT_MIC_STATE_OPEN_SUCC : EVENT_MIC_STATE_OPEN_ERR, "");
        });
    }

    void CloseDevices()
    {
        microphone?.Dispose();
        speaker?.Dispose();
        (microphone, speaker, isSpeakerMissed) = (null, null, false);
    }

    /// <summary>Sends and records what the microphone has.</summary>
    void Speak()
    {
        if (!isMicrophoneOpen && recording == null)
        {
            microphone?.Dispose();
            microphone = null;
        }
        while (microphone?.Read(frame) == true)
        {
            var loudest = 0f;
            foreach (ref var sample in frame.AsSpan())
            {
                // Volumes above 1 can push a sample out of range: 0.9 at level 200 becomes 1.2 and
                // is cut to 1.
                sample = Math.Clamp(sample * microphoneVolume, -1, 1);
                loudest = Math.Max(loudest, Math.Abs(sample));
            }
            if (loudest > Loud)
                Interlocked.Exchange(ref loudAt, Environment.TickCount64);
            var length = encoder.Encode(frame, packet);
            if (length == 0)
                continue;
            Record(packet.AsSpan(0, length));
            // Counted once per packet and not per room. Receivers put packets in order by this
            // number.
            spoken++;
            foreach (var room in rooms)
                if (isMicrophoneOpen && room is { IsJoined: true, HasMicrophone: true })
                {
                    var writer = new VoiceWriter(speech);
                    writer.Write(VoicePacketKind.Speech);
                    writer.Write(room.Id);
                    writer.Write(room.Own);
                    writer.Write(spoken);
                    writer.Write(packet.AsSpan(0, length));
                    Send(writer.Written);
                }
        }
    }

    void Hear()
    {
        // Without loudspeakers it goes on all the same, only faster.
        while (speaker == null || speaker.Queued < MostQueued)
        {
            // Mix and PlayRecord add to what is there, so the frame must start silent.
            Array.Clear(frame);
            var isHeard = mixer.Mix(frame);
            // Unlike ||, this calls PlayRecord even when somebody speaks, so a message goes on
            // beneath the voices.
            isHeard |= PlayRecord(frame);
            if (!isHeard)
            {
                heard = 0;
                return;
            }
            var loudest = 0f;
            foreach (ref var sample in frame.AsSpan())
            {
                sample = Math.Clamp(sample * speakerVolume, -1, 1);
                loudest = Math.Max(loudest, Math.Abs(sample));
            }
            heard = loudest;
            if (!isSpeakerMissed)
                speaker ??= SpeechDevice.Open(false);
            isSpeakerMissed = speaker == null;
            speaker?.Write(frame);
        }
    }
}
