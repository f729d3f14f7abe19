using DAraz;
using ZPhysx.Easy;
using ZPhysx.Velt;

namespace ZPhysx;

public static partial class PhysxExt
{
    static NoScenodeTriggerPhysxManager? Triggers => PhysxContext.GetManager<NoScenodeTriggerPhysxManager>();

    public static void ListenTriggerEnter(RigidBody body, Action<Collider>? listener) => Triggers?.RegisterTriggerEnter(body, listener);
    public static void ListenTriggerExit(RigidBody body, Action<Collider>? listener) => Triggers?.RegisterTriggerExit(body, listener);
    public static void ListenTriggerEnter(RigidBody body, ITriggerEnterListener listener) => ListenTriggerEnter(body, listener.OnZTriggerEnter);
    public static void ListenTriggerExit(RigidBody body, ITriggerExitListener listener) => ListenTriggerExit(body, listener.OnZTriggerExit);

    /// <summary>Only for colliders that belong to no body.</summary>
    public static void ListenTriggerEnter(Collider collider, Action<Collider>? listener)
    {
        if (CanListen(collider))
            Triggers?.RegisterTriggerEnter(collider, listener);
    }

    /// <summary>Only for colliders that belong to no body.</summary>
    public static void ListenTriggerExit(Collider collider, Action<Collider>? listener)
    {
        if (CanListen(collider))
            Triggers?.RegisterTriggerExit(collider, listener);
    }

    public static void ListenTriggerEnter(Collider collider, ITriggerEnterListener listener) => ListenTriggerEnter(collider, listener.OnZTriggerEnter);
    public static void ListenTriggerExit(Collider collider, ITriggerExitListener listener) => ListenTriggerExit(collider, listener.OnZTriggerExit);

    static bool CanListen(Collider collider)
    {
        if (collider.GetValueCollider().GetRigidActor().IsStatic)
            return true;
        ZDebug.LogError("collider on rigidbody cannot be trigger listener, please register on rigidbody");
        return false;
    }
}
