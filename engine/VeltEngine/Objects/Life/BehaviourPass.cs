/*
 * Calls FixedUpdate, Update and LateUpdate on running behaviours, with pending Starts ahead of
 * them. Join puts a behaviour into the shared unstarted list and into each pass whose event its
 * class overrides, and notes that in its Listed bits. Run does the starts, then walks its members
 * and drops those that stopped. Newcomers wait in joining meanwhile, so the member list does not
 * grow under the loop.
 */
namespace VeltEngine;

/// <summary>
/// The running behaviours that override one of the frame's events, in calling order: by execution order, then by creation.
/// </summary>
sealed class BehaviourPass(LifeEvents life)
{
    static readonly BehaviourPass Fixed = new(LifeEvents.FixedUpdate), Normal = new(LifeEvents.Update), Late = new(LifeEvents.LateUpdate);
    static readonly Comparison<VeltBehaviour> Order = Compare;
    /// <summary>
    /// The two swap roles in RunStarts: a Start that enables others adds to unstarted while the
    /// loop goes through starting.
    /// </summary>
    static List<VeltBehaviour> unstarted = [], starting = [];

    readonly List<VeltBehaviour> members = [], joining = [];
    bool running;

    public static void RunFixed() => Fixed.Run();
    public static void RunNormal() => Normal.Run();
    public static void RunLate() => Late.Run();

    /// <summary>Lists a behaviour that starts to run. One that stops is dropped when the passes come to it.</summary>
    public static void Join(VeltBehaviour behaviour)
    {
        if (!behaviour.IsStarted && Enlist(behaviour, LifeEvents.Start))
            unstarted.Add(behaviour);
        Fixed.Add(behaviour);
        Normal.Add(behaviour);
        Late.Add(behaviour);
    }

    public static void Clear()
    {
        unstarted.Clear();
        foreach (var pass in new[] { Fixed, Normal, Late })
        {
            pass.members.Clear();
            pass.joining.Clear();
        }
    }

    /// <summary>
    /// True means the bit is now set and the caller has to add the behaviour; a second Join finds
    /// the bit and adds no duplicate.
    /// </summary>
    static bool Enlist(VeltBehaviour behaviour, LifeEvents life)
    {
        if ((behaviour.Class.Events & life) == 0 || (behaviour.Listed & life) != 0)
            return false;
        behaviour.Listed |= life;
        return true;
    }

    static int Compare(VeltBehaviour a, VeltBehaviour b)
    {
        var order = a.Class.Order.CompareTo(b.Class.Order);
        return order != 0 ? order : a.InstanceId.CompareTo(b.InstanceId);
    }

    void Add(VeltBehaviour behaviour)
    {
        if (!Enlist(behaviour, life))
            return;
        if (running)
            joining.Add(behaviour);
        else
            Insert(behaviour);
    }

    /// <summary>
    /// Appends unless the last member comes later, else searches by halves. With orders 0, 0, 5 and
    /// a younger one of order 0, low becomes 2, at falls from 3 to 2, and it lands before the 5.
    /// </summary>
    void Insert(VeltBehaviour behaviour)
    {
        var at = members.Count;
        if (at > 0 && Compare(members[at - 1], behaviour) > 0)
        {
            var low = 0;
            while (low < at)
            {
                var middle = (low + at) / 2;
                if (Compare(members[middle], behaviour) < 0)
                    low = middle + 1;
                else
                    at = middle;
            }
        }
        members.Insert(at, behaviour);
    }

    void Run()
    {
        // Set before the starts, so that whoever they bring to life waits in joining and misses
        // this pass.
        running = true;
        RunStarts();
        var kept = 0;
        for (var i = 0; i < members.Count; i++)
        {
            var behaviour = members[i];
            if (!behaviour.IsRunning)
            {
                // With the bit left set, a later Join would take it for listed and leave it out.
                behaviour.Listed &= ~life;
                continue;
            }
            if (kept != i)
                members[kept] = behaviour;
            kept++;
            // One that came to life during this pass is started before the next.
            if ((behaviour.Listed & LifeEvents.Start) == 0)
                VeltBehaviour.Call(behaviour, life);
        }
        members.RemoveRange(kept, members.Count - kept);
        running = false;
        foreach (var behaviour in joining)
            Insert(behaviour);
        joining.Clear();
    }

    /// <summary>Behaviours that starts bring to life are started before the next pass.</summary>
    static void RunStarts()
    {
        if (unstarted.Count == 0)
            return;
        (unstarted, starting) = (starting, unstarted);
        starting.Sort(Order);
        foreach (var behaviour in starting)
        {
            // Cleared even when it no longer runs, so that it can be listed for Start again.
            behaviour.Listed &= ~LifeEvents.Start;
            if (!behaviour.IsRunning)
                continue;
            // Set before the call, so that a Start that throws or switches the behaviour off and
            // on is not repeated.
            behaviour.IsStarted = true;
            VeltBehaviour.Call(behaviour, LifeEvents.Start);
        }
        starting.Clear();
    }
}
