/*
 * Turns the state changes of a component into the behaviour's events. The sealed overrides go
 * through Call, which skips events the class does not override and logs what they throw, so that
 * one failing behaviour does not stop a loop over many. The frame passes and the application
 * events use the same Call.
 */
namespace VeltEngine;

public partial class VeltBehaviour
{
    /// <summary>The lists that hold this behaviour, also while it rests.</summary>
    internal LifeEvents Listed;
    /// <summary>
    /// Set when a pass takes up its Start. OnStop does not reset it, so enabling the behaviour
    /// again brings no second Start.
    /// </summary>
    internal bool IsStarted;
    internal List<Routine>? Routines;

    internal static void Call(VeltBehaviour target, LifeEvents life, bool on = false)
    {
        if ((target.Class.Events & life) == 0)
            return;
        try
        {
            switch (life)
            {
                case LifeEvents.Awake: target.Awake(); break;
                case LifeEvents.OnEnable: target.OnEnable(); break;
                case LifeEvents.Start: target.Start(); break;
                case LifeEvents.FixedUpdate: target.FixedUpdate(); break;
                case LifeEvents.Update: target.Update(); break;
                case LifeEvents.LateUpdate: target.LateUpdate(); break;
                case LifeEvents.OnDisable: target.OnDisable(); break;
                case LifeEvents.OnDestroy: target.OnDestroy(); break;
                case LifeEvents.OnApplicationFocus: target.OnApplicationFocus(on); break;
                case LifeEvents.OnApplicationPause: target.OnApplicationPause(on); break;
                case LifeEvents.OnApplicationQuit: target.OnApplicationQuit(); break;
                case LifeEvents.OnTransformParentChanged: target.OnTransformParentChanged(); break;
                case LifeEvents.OnTransformChildrenChanged: target.OnTransformChildrenChanged(); break;
            }
        }
        catch (Exception e)
        {
            EngineConsole.LogException(e, target);
        }
    }

    /// <summary>
    /// Routines are stopped here, when the object goes inactive; OnStop leaves them alone.
    /// </summary>
    internal sealed override void NodeDeactivated()
    {
        base.NodeDeactivated();
        Routine.StopAll(this);
    }

    private protected sealed override void OnAwake() => Call(this, LifeEvents.Awake);

    private protected sealed override void OnRun()
    {
        // Joins before the event, so a behaviour that OnEnable stops again is listed already and
        // drops out when a pass comes to it.
        BehaviourPass.Join(this);
        Switched(true);
        Call(this, LifeEvents.OnEnable);
    }

    private protected sealed override void OnStop()
    {
        Switched(false);
        Call(this, LifeEvents.OnDisable);
    }

    /// <summary>For classes of the engine, which cannot rely on overridden events calling their base.</summary>
    private protected virtual void Switched(bool on) { }

    private protected sealed override void OnEnd() => Call(this, LifeEvents.OnDestroy);
}
