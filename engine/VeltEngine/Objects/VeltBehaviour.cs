using System.Collections;

namespace VeltEngine;

/// <summary>
/// Base of scripted components: overridden life events are called by the engine. An event that throws is reported and
/// counts as done.
/// </summary>
public abstract partial class VeltBehaviour : Behaviour
{
    protected virtual void Awake() { }
    protected virtual void OnEnable() { }
    protected virtual void Start() { }
    protected virtual void FixedUpdate() { }
    protected virtual void Update() { }
    protected virtual void LateUpdate() { }
    protected virtual void OnDisable() { }
    protected virtual void OnDestroy() { }
    protected virtual void OnApplicationFocus(bool focused) { }
    protected virtual void OnApplicationPause(bool paused) { }
    protected virtual void OnApplicationQuit() { }
    protected virtual void OnTransformParentChanged() { }
    protected virtual void OnTransformChildrenChanged() { }

    /// <summary>Runs the routine up to its first wait. It stops for good when the object is deactivated or this component destroyed.</summary>
    public Routine StartRoutine(IEnumerator e) => Routine.Start(this, e);
}
