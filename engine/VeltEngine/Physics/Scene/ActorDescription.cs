using ZPhysx;

namespace VeltEngine.Physics;

using Quaternion = System.Numerics.Quaternion;
using Vector3 = System.Numerics.Vector3;

/// <summary>An actor with colliders that can be made any number of times.</summary>
sealed class ActorDescription : LibraryObject
{
    public bool IsStatic, IsKinematic;
    public Vector3 Position;
    public Quaternion Rotation = Quaternion.Identity;
    public readonly List<Func<RigidActorId, nint, ulong>> Colliders = [];
}
