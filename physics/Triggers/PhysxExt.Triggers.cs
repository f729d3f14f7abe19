/*
 * Lets callers set or end trigger listeners without knowing the manager that keeps them. All
 * overloads lead to Listen, which turns away colliders on bodies that are not static and hands the
 * rest to NoScenodeTriggerPhysxManager. The listener travels as a plain Delegate, and the manager
 * tells the two kinds apart by type when an event comes. Without that manager a call has no
 * effect.
 */
using System.Runtime.CompilerServices;
using DAraz;
using ZPhysx.Easy;
using ZPhysx.Velt;

namespace ZPhysx;

// For bodies, and for colliders that belong to none, as objects or as handles. A listener of null ends it.
public static partial class PhysxExt
{
    // A lambda that leaves it open gets the object.
    [OverloadResolutionPriority(1)]
    public static void ListenTriggerEnter<T>(T sceneObject, Action<Collider>? listener) where T : IUserDataHolder, IRemoveCallbackSwitcher => Listen(sceneObject, listener, true);

    [OverloadResolutionPriority(1)]
    public static void ListenTriggerExit<T>(T sceneObject, Action<Collider>? listener) where T : IUserDataHolder, IRemoveCallbackSwitcher => Listen(sceneObject, listener, false);

    public static void ListenTriggerEnter<T>(T sceneObject, Action<NonAlloc.Collider>? listener) where T : IUserDataHolder, IRemoveCallbackSwitcher => Listen(sceneObject, listener, true);
    public static void ListenTriggerExit<T>(T sceneObject, Action<NonAlloc.Collider>? listener) where T : IUserDataHolder, IRemoveCallbackSwitcher => Listen(sceneObject, listener, false);

    /// <summary>
    /// The parameter type of OnZTriggerEnter decides which of the overloads above takes the method.
    /// </summary>
    public static void ListenTriggerEnter<T>(T sceneObject, ITriggerEnterListener listener) where T : IUserDataHolder, IRemoveCallbackSwitcher =>
        ListenTriggerEnter(sceneObject, listener.OnZTriggerEnter);

    public static void ListenTriggerExit<T>(T sceneObject, ITriggerExitListener listener) where T : IUserDataHolder, IRemoveCallbackSwitcher =>
        ListenTriggerExit(sceneObject, listener.OnZTriggerExit);

    static void Listen<T>(T sceneObject, Delegate? listener, bool isEnter) where T : IUserDataHolder, IRemoveCallbackSwitcher
    {
        // An object and a handle are brought to the same handle type for the check below. Whatever
        // is no collider, such as a body, gives null.
        NonAlloc.Collider? collider = sceneObject switch { Collider known => known.GetValueCollider(), NonAlloc.Collider handle => handle, _ => null };
        // Null compared with false is not true, so bodies pass this check and are registered.
        if (collider?.GetRigidActor().IsStatic == false)
            ZDebug.LogError("collider on rigidbody cannot be trigger listener, please register on rigidbody");
        else if (isEnter)
            PhysxContext.GetManager<NoScenodeTriggerPhysxManager>()?.RegisterTriggerEnter(sceneObject, listener);
        else
            PhysxContext.GetManager<NoScenodeTriggerPhysxManager>()?.RegisterTriggerExit(sceneObject, listener);
    }
}
