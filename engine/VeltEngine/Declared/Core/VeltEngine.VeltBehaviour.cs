/*
 * Serves as the base for behaviours that react to lifecycle, frame, application and transform
 * events by overriding hooks, and that run IEnumerator routines.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public abstract class VeltBehaviour : Behaviour
{
    /// <summary>
    /// This hook and those below have empty bodies here, so a direct subclass loses nothing by not
    /// calling base.
    /// </summary>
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
    /// <summary>
    /// Keep the returned Routine if it must be stopped apart from the others, since it is the
    /// handle StopRoutine takes.
    /// </summary>
    public Routine StartRoutine(IEnumerator e) => throw null!;
    public void StopRoutine(Routine? r) => throw null!;
    public void StopAllRoutines() => throw null!;
}
