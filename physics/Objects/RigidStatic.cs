/*
 * An actor that stays put: two constants, everything else from RigidActor.
 */
namespace ZPhysx.Easy;

public class RigidStatic(PhysxScene scene, ulong handle) : RigidActor(scene, handle)
{
    public override bool IsStatic => true;

    public override ConcreteType GetConcreteType() => ConcreteType.RigidStatic;
}
