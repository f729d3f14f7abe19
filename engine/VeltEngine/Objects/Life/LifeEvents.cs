/*
 * Gives each event a bit of its own, so that one value can hold the events a class overrides or
 * the lists a behaviour stands in.
 */
namespace VeltEngine;

/// <summary>The life events that a class overrides.</summary>
[Flags]
enum LifeEvents
{
    None = 0,
    Awake = 1 << 0,
    OnEnable = 1 << 1,
    Start = 1 << 2,
    FixedUpdate = 1 << 3,
    Update = 1 << 4,
    LateUpdate = 1 << 5,
    OnDisable = 1 << 6,
    OnDestroy = 1 << 7,
    OnApplicationFocus = 1 << 8,
    OnApplicationPause = 1 << 9,
    OnApplicationQuit = 1 << 10,
    OnTransformParentChanged = 1 << 11,
    OnTransformChildrenChanged = 1 << 12,
}
