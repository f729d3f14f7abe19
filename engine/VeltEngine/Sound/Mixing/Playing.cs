namespace Sonvex;

/// <summary>One post of an event, until its last voice has ended and its end was told. Then it serves the next.</summary>
sealed class Playing
{
    static readonly Stack<Playing> idle = [];

    public uint Id { get; private set; }
    public string Event { get; private set; } = "";
    public SoundObject On { get; private set; } = null!;
    public CallbackManager.EventCallback? Ended { get; private set; }
    public object? Cookie { get; private set; }
    public int Voices;

    /// <summary>Values that hold for this post only.</summary>
    public Dictionary<string, float>? Parameters;

    public static Playing Begin(uint id, string ev, SoundObject on, CallbackManager.EventCallback? ended, object? cookie)
    {
        if (!idle.TryPop(out var post))
            post = new();
        (post.Id, post.Event, post.On, post.Ended, post.Cookie) = (id, ev, on, ended, cookie);
        return post;
    }

    public void End()
    {
        (On, Ended, Cookie, Voices) = (null!, null, null, 0);
        Parameters?.Clear();
        idle.Push(this);
    }
}
