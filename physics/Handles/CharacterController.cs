/*
 * Names a character controller by its scene and handle and reaches its user data through the
 * library. As an IUserDataHolder it can be tied to a manager with ManageObject.
 */
using static VeltEngine.Physics.PhysicsLibrary;

namespace ZPhysx.NonAlloc;

public readonly struct CharacterController(PhysxScene scene, ulong handle) : IUserDataHolder, IEquatable<CharacterController>
{
    public PhysxScene Scene { get; } = scene;
    public ulong Handle { get; } = handle;

    public CharacterControllerId GetId() => new(Scene.Handle, Handle);
    public ulong GetUserData() => cct_get_userdatga(GetId());
    public void SetUserData(ulong data) => cct_set_userdatga(GetId(), data);

    /// <summary>
    /// A handle counts only together with its scene.
    /// </summary>
    public bool Equals(CharacterController other) => Scene == other.Scene && Handle == other.Handle;
    public override bool Equals(object? other) => other is CharacterController controller && Equals(controller);
    /// <summary>
    /// Leaves the scene out, which is allowed: equal values still get equal hashes, and the same
    /// handle in two scenes merely collides.
    /// </summary>
    public override int GetHashCode() => Handle.GetHashCode();
    public static bool operator ==(CharacterController a, CharacterController b) => a.Equals(b);
    public static bool operator !=(CharacterController a, CharacterController b) => !a.Equals(b);
}
