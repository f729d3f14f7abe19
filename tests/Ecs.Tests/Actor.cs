using Orvex.ZGame;

namespace Ecs.Tests;

/// <summary>An entity that does nothing by itself and notes what is done to it.</summary>
abstract class Actor<T> : ZEntity<T> where T : Actor<T>
{
    public List<string> Done { get; } = [];

    public override int WatchCount => 0;

    public override void Recycle() { }

    protected override void OnRegAttrWatchers() { }

    /// <summary>What was done to the entity since the last look.</summary>
    public string[] Look()
    {
        string[] done = [.. Done];
        Done.Clear();
        return done;
    }
}
