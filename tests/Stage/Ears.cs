using Orvex.ZGame;
using Sonvex;

namespace Stages;

/// <summary>Notes what the sound engine begins to play where somebody is; <see cref="Listen"/> belongs into each frame.</summary>
sealed class Ears
{
    /// <summary>Metres from a body to where it sounds; ambience comes from over the head.</summary>
    public float Reach { get; init; } = 1.4f;

    uint last = SoundEngine.playing.Keys.DefaultIfEmpty().Max();

    /// <summary>Names of events.</summary>
    public List<string> Heard { get; } = [];

    public void Listen(ZEntity? who)
    {
        foreach (var (id, post) in SoundEngine.playing.OrderBy(post => post.Key))
            if (id > last && post.Voices > 0 && who != null && (post.On.Position - who.GetAttrGoPosition()).Length < Reach)
                Heard.Add(post.Event);
        last = SoundEngine.playing.Keys.Append(last).Max();
    }

    /// <summary>All since this was asked last.</summary>
    public string[] Take()
    {
        string[] heard = [.. Heard];
        Heard.Clear();
        return heard;
    }
}
