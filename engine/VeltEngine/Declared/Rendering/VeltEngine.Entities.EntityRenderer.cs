/*
 * Maps meshes and materials to uint ids for entity rendering; keep each id, because unregistering
 * takes the id and not the object.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine.Entities;

[InGroup(typeof(PresentationGroup))]
public sealed class EntityRenderer : EntitySystem   // EntityWorld.Default.GetExisting<EntityRenderer>()
{
    public uint RegisterMesh(Mesh m) => throw null!;
    public uint RegisterMaterial(Material m) => throw null!;
    public void UnregisterMesh(uint id) => throw null!;
    public void UnregisterMaterial(uint id) => throw null!;
    /// <summary>
    /// Both the delegate and the set it returns may be null.
    /// </summary>
    public static Func<NativeHashSet<int>?>? ForceCulled { get; set; }
    public static JobHandle CullingDeps { get; set; }
}
