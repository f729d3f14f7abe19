using VeltEngine.Files;

namespace nimbra_voice;

/// <summary>A room that the player is in, or wants to enter.</summary>
sealed class VoiceRoom(string name, long lateAt)
{
    public string Name => name;

    /// <summary>The room's name in datagrams.</summary>
    public uint Id { get; } = IdOf(name);

    /// <summary>By when the server has to answer.</summary>
    public long LateAt { get; set; } = lateAt;

    public bool IsJoined { get; set; }

    /// <summary>The player's own number.</summary>
    public int Own { get; set; }

    public bool HasMicrophone { get; set; }
    public bool HasSpeaker { get; set; }

    /// <summary>Whether each of the others has his microphone open.</summary>
    public Dictionary<int, bool> Members { get; } = [];

    public HashSet<int> Muted { get; } = [];

    public static uint IdOf(string name) => NameHash.Of(name);
}
