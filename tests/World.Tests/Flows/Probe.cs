/*
 * Records the life of an action as short words in one static log: +name on entering, name and
 * seconds on a tick, -name on leaving. Each callback runs after its word is written, so whatever
 * it sets off appears later in the log. Tests compare the whole log through Take, which also
 * empties it for the next check.
 */
using Weftwright.Logic;

namespace World.Tests.Flows;

/// <summary>An action that writes down what happens to it, and does what a test wants.</summary>
sealed class Probe : EPFlowAction
{
    public static readonly List<string> Log = [];

    string name = "";
    Action<Probe>? enter, tick, leave;

    public static Probe Make(string name, Action<Probe>? enter = null, Action<Probe>? tick = null, Action<Probe>? leave = null, float from = 0, float duration = 0, bool infinity = false) => new()
    {
        actionRes = new() { enterTime = from, duration = duration, infinity = infinity }, name = name, enter = enter, tick = tick, leave = leave,
    };

    /// <summary>Is done as soon as it begins.</summary>
    public static Probe Done(string name) => Make(name, static p => p.SetToFinish());

    public override void SetResObject(EPFlowAction source)
    {
        base.SetResObject(source);
        // The callbacks are no part of actionRes, so an action filled from a template would lose
        // them without this copy.
        var from = (Probe)source;
        (name, enter, tick, leave) = (from.name, from.enter, from.tick, from.leave);
    }

    public override void OnEnter()
    {
        base.OnEnter();
        Log.Add("+" + name);
        enter?.Invoke(this);
    }

    public override void OnTick(float deltaTime)
    {
        Log.Add($"{name}{deltaTime}");
        tick?.Invoke(this);
    }

    public override void OnLeave()
    {
        base.OnLeave();
        Log.Add("-" + name);
        leave?.Invoke(this);
    }

    public static string Take()
    {
        var all = string.Join(' ', Log);
        Log.Clear();
        return all;
    }
}
