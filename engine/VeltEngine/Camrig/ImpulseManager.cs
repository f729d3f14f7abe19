/*
 * Keeps the shakes that were started and adds up what a listener feels of them. AddEvent stamps
 * the start time, and TryFeel sums the events on the heard channels. TryFeel also drops events
 * that are over, so these stay listed until a listener asks or Clear is called.
 */
namespace VeltEngine.Camrig;

/// <summary>All shakes that cameras may feel.</summary>
public sealed class ImpulseManager
{
    readonly List<ImpulseEvent> events = [];

    public static ImpulseManager Instance { get; } = new();

    public float CurrentTime => Time.Now;

    public ImpulseEvent NewEvent() => new();

    public void AddEvent(ImpulseEvent e)
    {
        e.StartTime = CurrentTime;
        events.Add(e);
    }

    public void Clear() => events.Clear();

    /// <param name="channels">a bit for each channel that is heard</param>
    internal bool TryFeel(Vector3 listener, bool isFlat, int channels, out Vector3 pos, out Quaternion rot)
    {
        (pos, rot) = (default, Quaternion.Identity);
        var isFelt = false;
        // Runs backwards so that removing an event does not shift one that is still to be visited.
        for (var i = events.Count - 1; i >= 0; i--)
        {
            var each = events[i];
            // Channels are bits: a mask of 5 hears channels 1 and 4 but not 2.
            if (each.IsOver(CurrentTime))
                events.RemoveAt(i);
            else if ((channels & each.Channel) != 0 && each.TryFeel(listener, isFlat, CurrentTime, out var p, out var r))
                (isFelt, pos, rot) = (true, pos + p, rot * r);
        }
        return isFelt;
    }
}
