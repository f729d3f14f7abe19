namespace nimbra_voice;

/// <summary>What a datagram between a player and the voice server is about.</summary>
public enum VoicePacketKind : byte
{
    /// <summary>The player is in the room. He says so all the time.</summary>
    Here = 1,

    /// <summary>Who is in the room: the answer, and sent whenever that changes.</summary>
    Members,

    Speech,
    Gone,

    /// <summary>The server knows no such player.</summary>
    Refused,
}
