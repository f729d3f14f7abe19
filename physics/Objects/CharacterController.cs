/*
 * Stands for a character controller by its handles; each access builds a new value view from them
 * and passes user data through it.
 */
namespace ZPhysx.Easy;

public sealed class CharacterController(PhysxScene scene, ulong handle) : SceneObject(scene, handle)
{
    public NonAlloc.CharacterController CCTInternal => new(new(SceneHandle), Handle);

    public override ulong GetUserData() => CCTInternal.GetUserData();
    public override void SetUserData(ulong data) => CCTInternal.SetUserData(data);
    public override ConcreteType GetConcreteType() => ConcreteType.CharacterController;
}
