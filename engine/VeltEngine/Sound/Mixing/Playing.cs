namespace Sonvex;

/// <summary>One post of an event, until its last voice has ended.</summary>
sealed class Playing(uint id, string ev, SoundObject on)
{
    public uint Id => id;
    public string Event => ev;
    public SoundObject On => on;
    public int Voices;

    /// <summary>Values that hold for this post only.</summary>
    public Dictionary<string, float>? Parameters;

    public CallbackManager.EventCallback? Ended;
    public object? Cookie;
}
